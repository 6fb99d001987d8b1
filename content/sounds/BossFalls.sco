; Three drums, each lower than the last, and a cracked bell over the falling pieces.
; family special
;            start  length  dB   hertz  ring   hard  glide
i "skin"     0      0.5     -6   82     0.3    0.7
i "skin"     0.25   0.5     -6   69     0.35   0.7
i "skin"     0.5    1.2     -5   52     0.8    0.7
i "bell"     0.5    1.9     -8   165    1.3    0.8   156
i "reed"     0.5    1.1     -17  220    0.05   0.5   110
i "clatter"  0.55   0.9     -16  800    0.06   26    380
