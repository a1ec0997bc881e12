#pragma once

#include "shell/download/DownloadMemberProfileUnit.h"

/// The download screen's carousel: the members introduce themselves one after the other.
class DownloadingProfileType final : public Component
{
public:
    /// The pictures of the released members, which come with the program.
    static Task<std::vector<DownloadMemberProfileUnit::Data>> LoadProfiles(CancelToken ct);

    void Initialize(std::vector<DownloadMemberProfileUnit::Data> list);
    void Show();
    void Hide();

    void OnClickLeft();
    void OnClickRight();
    void OnClickVoice() { PlayVoice(false); }

    FIELDS(Component, _autoTimeSec, _bgm, _focusOnScroll, _nameImage, _nameBaseImage)

protected:
    void Enabled() override { WaitAnew(); }
    void Update() override;

private:
    void OnSelectionChanged(int index);
    void PlayVoice(bool isForced);
    void WaitAnew();

    float _autoTimeSec = 6;
    std::string _bgm;
    Ptr<FocusOnScrollView> _focusOnScroll;
    Ptr<Image> _nameImage;
    Ptr<Image> _nameBaseImage;

    std::vector<int> _members;
    double _lastAutoStartTime = 0;
    int _currentIndex = 0;
    bool _isShow = false;
};
