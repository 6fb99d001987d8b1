; A stamp: on the pad, on the paper.
; family effect

;         start  length  dB   hertz  ring  hard
i "skin"  0      0.09    -17  150    0.06  0.2
i "skin"  0.14   0.18    -6   105    0.12  0.6
i "wood"  0.14   0.105   -8   310    0.07  0.6
i "tick"  0.14   0.09    -12  2200   0.06  0.2
