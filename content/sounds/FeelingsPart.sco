; Wet paper tears down the middle. One half giggles, the other one sobs.
; family effect

;            start  length  dB   hertz  ring   hard  glide
i "crumple"  0      0.3     -8   1400   0.03   150   3600
i "drop"     0.28   0.2     -9   260    0.12   1
i "throat"   0.34   0.11    -9   523    0.02   0.9   587
i "throat"   0.46   0.11    -10  587    0.02   0.9   659
i "throat"   0.58   0.13    -11  523    0.02   0.9   659
i "throat"   0.44   0.5     -10  262    0.1    0.1   175
