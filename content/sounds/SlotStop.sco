; A reel drops into its notch.
; family effect

;          start  length  dB   hertz  ring   hard
i "wood"   0      0.038   -14  980    0.025  0.8
i "wood"   0.035  0.18    -5   262    0.12   0.6
i "metal"  0.035  0.18    -20  1400   0.12   0.5
