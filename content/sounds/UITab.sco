; A drawer slides and meets its stop.
; family interface

;            start  length  dB   hertz  ring   hard  glide
i "air"      0      0.1     -16  700    0.05   0.5   1300
i "clatter"  0      0.08    -20  900    0.015  110
i "wood"     0.095  0.105   -7   415    0.07   0.5
