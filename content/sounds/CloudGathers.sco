; Thunder clears its throat.
; family effect

;            start  length  dB   hertz  ring   hard  glide
i "skin"     0      0.6     -5   62     0.45   0.2
i "air"      0      0.9     -9   210    0.12   0.15  120
i "skin"     0.22   0.5     -11  74     0.35   0.1
i "clatter"  0.1    0.6     -20  240    0.05   26    160
