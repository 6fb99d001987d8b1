; A rope creaks; then the deepest drum, and loose stones.
; family special

;            start  length  dB   hertz  ring  hard  glide
i "creak"    0      0.34    -13  28     0.05  0.5   44
i "skin"     0.4    0.9     -5   49     0.6   0.7
i "wood"     0.4    0.2     -10  130    0.12  0.8
i "clatter"  0.46   0.45    -15  700    0.05  30    500
