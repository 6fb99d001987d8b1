; The strings are cut, and the puppet falls.
; family special

;            start  length  dB   hertz  ring  hard  glide
i "rope"     0      0.45    -7   392    0.3   0.9   294
i "rope"     0.11   0.525   -7   294    0.35  0.9   196
i "reed"     0.1    0.9     -16  220    0.05  0.4   104
i "skin"     0.55   0.6     -5   69     0.4   0.5
i "clatter"  0.55   0.55    -10  420    0.07  20    260
