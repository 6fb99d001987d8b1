; A straw bends and snaps, and a heart beats twice.
; family effect

;            start  length  dB   hertz          ring   hard  glide
i "tick"     0      0.04    -16  1900           0.02   0.3
i "creak"    0      0.12    -20  60             0.05   0.8   110
i "tick"     0.13   0.07    -5   2600           0.04   0.3
i "wood"     0.13   0.08    -11  1400           0.04   1
i "skin"     0.34   0.17    -6   82             0.12   0.3
i "skin"     0.5    0.17    -10  73             0.12   0.25
i "skin"     0.86   0.17    -7   82             0.12   0.3
i "skin"     1.02   0.2     -11  73             0.14   0.25
