; A paper bag is burst. A pack of Grins bursts several at once.
; family effect
; takes 3

;            start  length  dB   hertz              ring   hard  glide
i "skin"     0      0.16    -7   [235+$TAKE.*25]    0.1    0.7   [138+$TAKE.*13]
i "air"      0      0.14    -10  [1950+$TAKE.*260]  0.005  0.1   900
i "crumple"  0.03   0.25    -15  [2800+$TAKE.*400]  0.025  90    1800
