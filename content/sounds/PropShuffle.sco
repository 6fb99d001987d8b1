; Three cards flip.
; family effect

;            start  length  dB   hertz  ring  hard  glide
i "air"      0.0    0.09    -12  1800   0.02  0.3   3600
i "air"      0.2    0.09    -12  2100   0.02  0.3   3600
i "air"      0.4    0.09    -12  2400   0.02  0.3   3600
i "tick"     0.08   0.05    -10  1900   0.025 0.6
i "tick"     0.28   0.05    -10  1900   0.025 0.6
i "tick"     0.48   0.05    -10  1900   0.025 0.6
