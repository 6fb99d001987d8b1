; A whisper, and one note twice.
; family special

;            start  length  dB   hertz  ring  hard  glide
i "air"      0      0.25    -13  2600   0.08  0.3   3400
i "marimba"  0.2    0.3     -9   784    0.2   0.5
i "marimba"  0.34   0.6     -9   784    0.4   0.5
