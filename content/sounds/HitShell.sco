; A crab's back cracks.
; family blow
; takes 3

;            start  length  dB   hertz              ring   hard
i "wood"     0      0.12    -7   [878+$TAKE.*52]    0.08   0.7
i "wood"     0.014  0.09    -9   [1265+$TAKE.*75]   0.06   0.7
i "skin"     0      0.135   -10  [179+$TAKE.*11]    0.09   0.4
i "crumple"  0.01   0.07    -15  [3398+$TAKE.*202]  0.012  100
