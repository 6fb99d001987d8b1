; Two drums, a low bell, and an organ that means no good.
; family special

;          start  length  dB   hertz  ring  hard
i "skin"   0      0.75    -6   65     0.5   0.6
i "skin"   0.3    1.2     -4   58     0.8   0.7
i "bell"   0.3    2.1     -7   131    1.4   0.8
i "reed"   0.3    1.6     -15  131    0.5   0.6
i "reed"   0.3    1.6     -16  185    0.6   0.6
i "reed"   0.3    1.6     -19  277    0.7   0.6
i "chain"  0.3    0.7     -22  1500   0.1   22
