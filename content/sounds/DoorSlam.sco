; Wood on a drum, and the rattle of the latch.
; family effect
; takes 3

; The takes are A, C sharp and E, so that a chain of them plays a tune.
#define NOTE #2^((4.5*$TAKE.-0.5*$TAKE.*$TAKE.)/12)#

;            start  length  dB   hertz          ring   hard  glide
i "skin"     0      0.24    -5   [110*$NOTE.]   0.17   0.6
i "wood"     0      0.2     -7   [220*$NOTE.]   0.13   0.8
i "wood"     0.012  0.12    -12  [440*$NOTE.]   0.07   0.6
i "metal"    0.07   0.05    -22  2100           0.03   0.8
i "metal"    0.115  0.05    -25  2250           0.03   0.8
i "metal"    0.15   0.06    -28  2100           0.04   0.7
