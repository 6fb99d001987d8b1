; Water under planks, and a boat that tugs at its rope.
; family place
; loop 8

;            start  length  dB   hertz  ring  hard  glide  place
i "wind"     0      10      -36  240    2     0.2   0      -0.7
i "wind"     0      10      -36  280    2     0.2   0      0.7
i "wind"     0      10      -51  1600   2     0     0      0.1
i "air"      0.2    2.2     -25  320    0.9   0.3   700    -0.5
i "bubbles"  1      1.1     -15  480    0.08  9     0      -0.5
i "air"      2.3    2       -28  360    0.8   0.3   800    0.55
i "bubbles"  3      0.9     -17  620    0.07  8     0      0.5
i "air"      4.1    2.5     -24  290    1.1   0.3   640    -0.1
i "bubbles"  5.1    1.3     -14  420    0.09  9     0      0
i "air"      6.4    2.1     -28  380    0.9   0.3   760    0.4
i "bubbles"  7.2    0.7     -18  700    0.06  8     0      0.4
i "wood"     1.15   0.3     -26  105    0.2   0.1   0      -0.6
i "wood"     5.25   0.33    -25  98     0.22  0.1   0      -0.6
i "creak"    3.4    0.9     -28  24     0.5   0.15  40     -0.7
