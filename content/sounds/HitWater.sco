; A slap on the water.
; family blow
; takes 3

;            start  length  dB   hertz              ring   hard  glide
i "air"      0      0.2     -11  [1982+$TAKE.*118]  0.004  0.1   [850+$TAKE.*50]
i "drop"     0      0.135   -7   [245+$TAKE.*15]    0.09   0.9
i "bubbles"  0.03   0.13    -13  [755+$TAKE.*45]    0.045  50
