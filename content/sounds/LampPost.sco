; A wooden knock, and two notes of glass that rise.
; family special

;            start  length  dB   hertz  ring  hard  glide
i "wood"     0.3    0.2     -6   220    0.12  0.7
i "tick"     0      0.05    -16  2400   0.02  0.5
i "air"      0      0.3     -16  500    0.2   0.4   1200
i "glass"    0.38   0.6     -12  1175   0.4   0.5
i "glass"    0.5    0.9     -11  1760   0.6   0.5
