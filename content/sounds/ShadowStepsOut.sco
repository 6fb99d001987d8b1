; A curtain is drawn, and a floorboard knows better.
; family effect

;            start  length  dB   hertz  ring   hard  glide
i "air"      0      0.4     -8   700    0.12   0.3   1500
i "glass"    0.12   0.7     -16  523    0.5    0.2
i "glass"    0.2    0.7     -18  622    0.5    0.2
i "wood"     0.3    0.2     -13  165    0.12   0.5
