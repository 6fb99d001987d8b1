; Rain by the bucket, wind in the rigging, and thunder a long way out.
; family place
; loop 16

;         start                       length  dB   hertz  ring   hard  glide  place
i "wind"  0                           18      -30  3000   2      0     0      -0.7
i "wind"  0                           18      -30  2500   2      0     0      0.7
i "wind"  0                           18      -27  300    2      0.3   0      0
i "rain"  0                           16      -17  2600   0.014  70    0      -0.55
i "rain"  0                           16      -17  2000   0.016  70    0      0.55
i "air"   0.6                         3.4     -21  420    1.2    0.3   900    -0.6
i "air"   4.9                         3.8     -19  360    1.5    0.3   980    0.5
i "air"   9.7                         3       -22  460    1.1    0.3   820    -0.2
i "air"   12.2                        3.2     -20  380    1.3    0.3   940    0.6
i "skin"  2.9                         1.6     -17  46     1.1    0.1   0      0.3
i "skin"  3.3                         1.8     -20  39     1.3    0.1   0      0.1
i "skin"  3.8                         1.6     -24  52     1.1    0.1   0      -0.1
i "air"   2.95                        4.2     -16  210    0.15   0.3    95     0.2
i "air"   4                           3.4     -19  150    0.4    0.3    80     -0.1
i "skin"  10.6                        1.7     -21  42     1.2    0.1   0      -0.5
i "skin"  11.1                        1.6     -25  50     1.1    0.1   0      -0.3
i "air"   10.7                        3.6     -17  180    0.2    0.3    85     -0.4
