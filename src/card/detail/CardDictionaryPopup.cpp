/*
 * Fills every tab with one entry for each word of the dictionary and shows a single tab at a time.
 * SetData opens the first tab before it waits for the images. SwitchTab only changes which root is
 * active, so moving between tabs loads nothing again.
 */
#include "card/detail/CardDictionaryPopup.h"

#include "controls/sprites/SpriteLoader.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "controls/text/BaseText.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Dictionary.h"

/// One word. Its layout grows with the text.
class CardDictionaryUnit final : public Component
{
public:
    Ptr<Image> _icon;
    Ptr<BaseText> _title;
    Ptr<BaseText> _description;
    FIELDS(Component, _icon, _title, _description)

    Task<> SetData(const DTODictionary& word)
    {
        _title->SetText(word.name);
        _description->SetText(word.value);
        _icon->GetNode().SetActive(!word.image.empty());
        // A word without an image hides its icon and adds an empty task to the popup's WhenAll.
        return word.image.empty() ? Task<>() : SpriteLoader::LoadTensionImage(word.image, _icon, DestroyToken());
    }
};
COMPONENT(CardDictionaryUnit)
COMPONENT(CardDictionaryPopup)

Task<> CardDictionaryPopup::SetData()
{
    _tabs->Initialize(0, [this](int index) { SwitchTab(ContentType(index)); });
    SwitchTab(ContentType::TENSION);
    std::vector<Task<>> loads;
    // Three units and 50 words make 150 copies, whose images are awaited together at the end.
    for (const auto& unit : _units)
        for (const DTODictionary& word : Master<DictionaryMasterAccessor>().All())
            loads.push_back(CopyOf(*unit).SetData(word));
    co_await WhenAll(std::move(loads));
}

void CardDictionaryPopup::SwitchTab(ContentType type)
{
    for (int i = 0; i < std::ssize(_contentRoots); i++)
        _contentRoots[i]->SetActive(ContentType(i) == type);
}
