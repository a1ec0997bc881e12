/*
 * Runs one delayed colour tween on the node's graphic. Execute always goes through Reset, so a
 * second call restarts the fade instead of running two at once.
 */
#include "controls/image/FadeImage.h"

#include "engine/view/ui/Graphic.h"

COMPONENT(FadeImage, Execute)

void FadeImage::Enabled()
{
    if (_IsExecuteOnEnable)
        Execute();
}

void FadeImage::Reset()
{
    tweener.Kill();
    if (Graphic* image = Get<Graphic>())
        image->SetColor(_StartColor);
}

void FadeImage::Execute()
{
    Reset();
    Graphic* image = Get<Graphic>();
    if (!image)
        return;
    tweener = Tween::To(*image, &Graphic::GetColor, &Graphic::SetColor, _EndColor, _duration)
                  .SetDelay(_delay)
                  .SetOwner(*this)
                  .OnComplete(
                      [this]
                      {
                          // Works on a copy, so the callback may replace or clear OnComplete while
                          // it runs.
                          if (const auto call = OnComplete)
                              call();
                      });
}
