; A rope creaks; then the deepest drum, and loose stones.
; family special

;            start  length  dB   hertz  ring  hard  glide
i "creak"    0      0.34    -11  28     0.05  0.5   44
i "skin"     0.4    0.9     -5   55     0.7   0.55
i "wood"     0.42   0.3     -12  130    0.2   0.6
i "metal"    0.43   0.7     -12  147    0.5   0.5
i "clatter"  0.48   0.45    -14  700    0.05  30    500
