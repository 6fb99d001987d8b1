; A bed spring, then one low bell.
; family special

;            start  length  dB   hertz          ring   hard  glide
i "rope"     0      0.35    -9   147            0.3    0.9   220
i "creak"    0      0.28    -14  38             0.06   0.7   70
i "bell"     0.28   1.3     -7   220            1.2    0.35
