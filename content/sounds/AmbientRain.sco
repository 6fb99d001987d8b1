; Rain on stone and awnings, and a gutter that drips.
; family place
; loop 8

;         start                       length  dB   hertz              ring   hard  glide  place
i "wind"  0                           10      -35  3200               2      0     0      -0.7
i "wind"  0                           10      -35  2700               2      0     0      0.7
i "wind"  0                           10      -38  420                2      0     0      0
i "rain"  0                           8       -21  2800               0.014  45    0      -0.55
i "rain"  0                           8       -21  2200               0.016  45    0      0.55
{ 7 N
i "drop"  [0.4+$N.*8/7+($N.%3)*0.09]  0.075   -24  [820+($N.%3)*140]  0.05   0.5   0      0.4
}
