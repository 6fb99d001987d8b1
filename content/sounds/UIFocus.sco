; A fingernail on wood.
; family interface

;         start  length  dB   hertz  ring   hard
i "wood"  0      0.068   -8   1480   0.045  0.35
i "wood"  0      0.075   -15  740    0.05   0.2
