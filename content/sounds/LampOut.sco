; The two notes of the lamp, falling.
; family effect

;            start  length  dB   hertz  ring  hard  glide
i "glass"    0      0.45    -14  1760   0.3   0.3
i "glass"    0.13   0.75    -15  1175   0.5   0.3
