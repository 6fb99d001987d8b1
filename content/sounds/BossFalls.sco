; Three drums, each lower than the last, and a cracked bell over the falling pieces. Nothing in a night is louder: the drums are felt, for
; hard ones would peak long before that.
; family climax
;            start  length  dB   hertz  ring   hard  glide
i "skin"     0      0.5     -8   110    0.35   0.1
i "bell"     0      0.6     -13  247    0.7    0.3
i "skin"     0.25   0.5     -8   92     0.35   0.1
i "bell"     0.25   0.6     -13  220    0.7    0.3
i "skin"     0.5    1.2     -8   69     0.9    0.1
i "bell"     0.5    1.9     -6   165    1.9    0.4   156
i "bell"     0.5    1.9     -9   247    1.6    0.4   233
i "reed"     0.5    1.1     -17  220    0.05   0.5   110
i "clatter"  0.55   1.1     -9   800    0.06   34    380
