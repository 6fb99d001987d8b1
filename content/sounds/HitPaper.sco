; A fist through a paper screen.
; family blow

;            start  length  dB   hertz  ring  hard
i "tick"     0      0.15    -7   1700   0.1   0.2
i "crumple"  0.01   0.11    -11  3000   0.03  110
i "skin"     0      0.12    -12  200    0.08  0.4
