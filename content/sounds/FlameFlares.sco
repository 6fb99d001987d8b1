; A flame takes a gulp of air.
; family effect
;            start  length  dB   hertz  ring   hard  glide
i "skin"     0      0.25    -11  87     0.16   0.1
i "air"      0      0.85    -7   280    0.1    0.3   760
i "crumple"  0.05   0.7     -17  2800   0.02   26
