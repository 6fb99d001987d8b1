; A fist through a paper screen.
; family blow
; takes 3

;            start  length  dB   hertz              ring  hard
i "tick"     0      0.15    -7   [1605+$TAKE.*95]   0.1   0.2
i "crumple"  0.01   0.11    -11  [2832+$TAKE.*168]  0.03  110
i "skin"     0      0.12    -12  [189+$TAKE.*11]    0.08  0.4
