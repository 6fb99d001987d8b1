#pragma once

namespace tallivar {

// The property that a value tween changes. An object has at most one of each kind: a new one replaces the previous one. The custom values
// are free for any use.
// clang-format off
enum class TweenClassType {
    none, customValue, customValue1, customValue2, customValue3, customValue4, customValue5,
    color, alpha,
    scale, scaleX, scaleY, scaleZ,
    position, positionX, positionY, positionZ,
    localPosition, localPositionX, localPositionY, localPositionZ,
    rotation, rotationX, rotationY, rotationZ,
    cameraAspect, cameraColor, farClipPlane, fieldOfView, nearClipPlane, orthoSize, pixelRect, cameraRect,
    intensity, shadowStrength, resize, time,
    localRotation, localRotationX, localRotationY, localRotationZ,
    fillAmount, flexible, minSize, preferredSize,
    anchoredPosition, anchorPosX, anchorPosY, anchorPos3D, anchorPos3DX, anchorPos3DY, anchorPos3DZ,
    anchorMax, anchorMin, pivot, pivotX, pivotY, sizeDelta,
    normalizedPos, horizontalNormalizedPos, verticalNormalizedPos, sliderValue, scrollValue,
    volume, pitch,
    floatTween, intTween, colorValueTween, rectValueTween,
    uvRect, uvRectX, uvRectY, uvRectW, uvRectH,
    vector2Tween, vector3Tween,
};
// clang-format on

}  // namespace tallivar
