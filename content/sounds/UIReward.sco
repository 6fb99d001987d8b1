; Three bright bars.
; family interface

;            start  length  dB  hertz  ring  hard
i "marimba"  0      0.195   -9  1047   0.13  0.6
i "marimba"  0.06   0.21    -8  1319   0.14  0.6
i "marimba"  0.12   0.285   -6  1568   0.19  0.6
