; A ship's bell twice, and a rope running out.
; family effect

;            start  length  dB   hertz          ring   hard  glide
i "bell"     0      0.5     -8   880            0.45   0.7
i "bell"     0.17   0.7     -9   880            0.6    0.7
i "creak"    0.02   0.4     -19  150            0.04   0.6   60
i "air"      0      0.35    -19  2200           0.03   0.5   900
