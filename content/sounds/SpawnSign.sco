; Chalk on stone, two strokes.
; family warning

;            start  length  dB   hertz  ring   hard  glide
i "tick"     0      0.022   -14  2600   0.015  0.5
i "air"      0      0.11    -11  2900   0.03   0.72  3900
i "crumple"  0      0.1     -21  4200   0.008  160
i "air"      0.14   0.14    -11  3700   0.03   0.72  2600
i "crumple"  0.14   0.12    -21  4200   0.008  160
