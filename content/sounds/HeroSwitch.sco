; A page is turned.
; family interface

;            start  length  dB   hertz  ring  hard  glide
i "crumple"  0      0.07    -17  3200   0.02  90
i "air"      0      0.2     -11  1300   0.11  0.2   3400
i "tick"     0.19   0.075   -11  1400   0.05  0.1
