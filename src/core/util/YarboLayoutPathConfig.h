/*
 * Gives C++ names to the text paths of layouts, so that code can pick a page, view, popup, part or
 * animation without repeating its path. Nothing here runs or changes: the constants are pointers
 * to string literals, grouped in namespaces by the kind of layout. The compiler checks a
 * constant's name but not the path behind it, so a mistyped path still builds. Names are not a
 * reliable guide to folders, and one path can stand in two groups. One animation path has a slot
 * that must be filled before it names a layout.
 */
#pragma once

/// The layouts that are opened by name.
namespace YarboLayoutPathConfig
{
/// Pages
namespace LayoutSceneName
{
// This page and the next are named by a plain word, without folders or the _prefab ending that the
// other constants have. Code that splits a path at a slash or strips the ending must cope with
// finding neither. The literal lives as long as the program, so the pointer can be kept without
// copying the text.
inline constexpr const char* INITIAL_DOWNLOAD = "initial_download";
// The text ends in "regist", so it cannot be derived by putting the constant's name in lower case.
// LayoutPopupName::USER_REGIST looks closer to this text but is a popup with a path of its own.
inline constexpr const char* USER_REGISTER = "user_regist";
// Shows the usual shape of a page path: misc/prefabs/page, then the page's folder, then a file
// name ending in _main_content_prefab. Here the folder is "top" and the file stem is "top" too.
// The _prefab ending belongs to the text and is not a file extension.
inline constexpr const char* TOP = "misc/prefabs/page/top/top_main_content_prefab";
inline constexpr const char* MYPAGE = "misc/prefabs/page/mypage/mypage_main_content_prefab";
inline constexpr const char* INGAME_TOP = "misc/prefabs/page/ingame_top/ingame_top_main_content_prefab";
// The quest pages from here to QUEST_INGAME_SKIP have a folder each, named like the file stem:
// quest_map holds quest_map_main_content_prefab. The live and room pages further down share one
// folder per area instead.
inline constexpr const char* QUEST_MAP = "misc/prefabs/page/quest_map/quest_map_main_content_prefab";
inline constexpr const char* QUEST_LIST = "misc/prefabs/page/quest_list/quest_list_main_content_prefab";
inline constexpr const char* QUEST_DECK = "misc/prefabs/page/quest_deck/quest_deck_main_content_prefab";
inline constexpr const char* QUEST_INGAME = "misc/prefabs/page/quest_ingame/quest_ingame_main_content_prefab";
inline constexpr const char* QUEST_INGAME_SKIP =
    "misc/prefabs/page/quest_ingame_skip/quest_ingame_skip_main_content_prefab";
// Lies in ingame_result, not in a quest folder, so a search for quest_result in the paths does not
// find it.
inline constexpr const char* QUEST_RESULT = "misc/prefabs/page/ingame_result/ingame_result_main_content_prefab";
// The three live pages share one folder and differ only in the file name: live_top, live_deck and
// live_ingame. The folder therefore does not identify a page, and comparisons need the whole path.
inline constexpr const char* LIVE_TOP = "misc/prefabs/page/live/live_top_main_content_prefab";
inline constexpr const char* LIVE_DECK = "misc/prefabs/page/live/live_deck_main_content_prefab";
inline constexpr const char* LIVE_INGAME = "misc/prefabs/page/live/live_ingame_main_content_prefab";
inline constexpr const char* ROOM_TOP = "misc/prefabs/page/room/room_top_main_content_prefab";
// Its file name and that of ROOM_MEMBER_PROFILE both begin with room_member_, so a prefix test for
// one page would also match the other. Compare the full text.
inline constexpr const char* ROOM_MEMBER = "misc/prefabs/page/room/room_member_main_content_prefab";
inline constexpr const char* ROOM_MEMBER_PROFILE = "misc/prefabs/page/room/room_member_profile_main_content_prefab";
inline constexpr const char* ROOM_MY_ROOM = "misc/prefabs/page/room/room_my_room_main_content_prefab";
// The constant has no TOP, but the file stem is gacha_top. The three gacha pages share this
// folder, and the gacha popups lie in its popup subfolder.
inline constexpr const char* GACHA = "misc/prefabs/page/gacha/gacha_top_main_content_prefab";
// Although it is called an animation, this is opened as a page and so belongs here, not in
// LayoutAnimationName.
inline constexpr const char* GACHA_ANIMATION = "misc/prefabs/page/gacha/gacha_animation_main_content_prefab";
inline constexpr const char* GACHA_RESULT = "misc/prefabs/page/gacha/gacha_result_main_content_prefab";
// The card_list folder serves three pages: this one, CARD_STORAGE and CARD_TOP. CARD_DETAIL has
// its own folder, and CARD_COLLECTION lies with the collection pages, so moving card_list does not
// move every card page.
inline constexpr const char* CARD_LIST = "misc/prefabs/page/card_list/card_list_main_content_prefab";
inline constexpr const char* CARD_DETAIL = "misc/prefabs/page/card_detail/card_detail_main_content_prefab";
inline constexpr const char* CARD_STORAGE = "misc/prefabs/page/card_list/card_storage_top_main_content_prefab";
inline constexpr const char* COLLECTION = "misc/prefabs/page/collection/collection_main_content_prefab";
// The plain deck page. QUEST_DECK and LIVE_DECK are separate layouts in the quest_deck and live
// folders, so the three constants cannot stand in for one another.
inline constexpr const char* DECK_EDIT = "misc/prefabs/page/deck/deck_main_content_prefab";
// STORY and STORY_TOP are two different layouts in the same folder, unlike GACHA, whose short name
// already stands for the top page.
inline constexpr const char* STORY = "misc/prefabs/page/story/story_main_content_prefab";
inline constexpr const char* STORY_TOP = "misc/prefabs/page/story/story_top_main_content_prefab";
inline constexpr const char* STORY_MEMBER_LIST = "misc/prefabs/page/story/story_member_list_main_content_prefab";
inline constexpr const char* STORY_ROOM_LIST = "misc/prefabs/page/story/story_room_list_main_content_prefab";
// The two campaign story pages belong to the story folder. The campaign pages proper stand at the
// end of this group and have other roots.
inline constexpr const char* STORY_CAMPAIGN_TOP = "misc/prefabs/page/story/story_campaign_top_main_content_prefab";
inline constexpr const char* STORY_CAMPAIGN_LIST = "misc/prefabs/page/story/story_campaign_list_main_content_prefab";
// Easily mixed up with EVENT_STORY_LIST, which has the same words in another order. This one is
// story_event_list under the ordinary story pages; the other is event_story_list under
// misc/event/common.
inline constexpr const char* STORY_EVENT_LIST = "misc/prefabs/page/story/story_event_list_main_content_prefab";
inline constexpr const char* EMBLEM = "misc/prefabs/page/emblem/emblem_main_content_prefab";
inline constexpr const char* CLUB_ROOM = "misc/prefabs/page/club_room/club_room_main_content_prefab";
inline constexpr const char* SNS_TOP = "misc/prefabs/page/sns/sns_top_main_content_prefab";
// Ends in _content_prefab without "main", as do TUTORIAL_TELEPHONE, QUEST_DETAIL and several event
// pages. A path must therefore not be built by adding _main_content_prefab to a stem.
inline constexpr const char* SNS_TRANSITION = "misc/prefabs/page/sns/sns_transition_content_prefab";
inline constexpr const char* ITEM_LIST = "misc/prefabs/page/item/item_list_main_content_prefab";
// The two album pages share a folder, and both stems end in _top: album_top and
// album_collection_top. The second is not one of the pages in the collection folder.
inline constexpr const char* ALBUM_TOP = "misc/prefabs/page/album/album_top_main_content_prefab";
inline constexpr const char* ALBUM_COLLECTION_TOP = "misc/prefabs/page/album/album_collection_top_main_content_prefab";
// The folder is "profile" while the file stem is user_profile. FRIEND_PROFILE is a separate layout
// in the friend folder, not this page with another user.
inline constexpr const char* USER_PROFILE = "misc/prefabs/page/profile/user_profile_main_content_prefab";
inline constexpr const char* CARD_TOP = "misc/prefabs/page/card_list/card_top_main_content_prefab";
// Stored beside COLLECTION and VOICE_COLLECTION in the collection folder, not with the other card
// lists. The three file stems are collection, card_collection and voice_collection.
inline constexpr const char* CARD_COLLECTION = "misc/prefabs/page/collection/card_collection_main_content_prefab";
inline constexpr const char* VOICE_COLLECTION = "misc/prefabs/page/collection/voice_collection_main_content_prefab";
inline constexpr const char* LANDINGPAGE = "misc/prefabs/page/landingpage/landingpage_main_content_prefab";
// The page as a whole. LayoutComponentName::POTENTIAL_BOARD is the board part in the unit
// subfolder of the same page folder; the two names differ by _SCENE as well as by namespace.
inline constexpr const char* POTENTIAL_BOARD_SCENE =
    "misc/prefabs/page/potential_board/potential_board_main_content_prefab";
inline constexpr const char* FRIEND_TOP = "misc/prefabs/page/friend/friend_top_main_content_prefab";
inline constexpr const char* FRIEND_PROFILE = "misc/prefabs/page/friend/friend_profile_main_content_prefab";
// The four shop pages share one folder. The words after shop_ in the file name tell them apart:
// top, currency, item and gacha_medal. The gacha medal shop is thus a shop page and not a gacha
// page.
inline constexpr const char* SHOP_TOP = "misc/prefabs/page/shop/shop_top_main_content_prefab";
inline constexpr const char* SHOP_CURRENCY = "misc/prefabs/page/shop/shop_currency_main_content_prefab";
inline constexpr const char* SHOP_ITEM = "misc/prefabs/page/shop/shop_item_main_content_prefab";
inline constexpr const char* SHOP_GACHA_MEDAL = "misc/prefabs/page/shop/shop_gacha_medal_main_content_prefab";
// The folder and the file write "fullscreen" as one word, while the constant splits it. A view for
// full-screen movies exists too, LayoutUiViewName::FULL_SCREEN_MOVIE_VIEW, with a different path;
// choose by whether a page or a view is to be opened.
inline constexpr const char* FULL_SCREEN_MOVIE =
    "misc/prefabs/page/fullscreen_movie/fullscreen_movie_main_content_prefab";
inline constexpr const char* TUTORIAL_TELEPHONE = "misc/prefabs/page/tutorial/tutorial_telephone_content_prefab";
// The file stem is member_top, not member_list. ACCESSORY_LIST_TOP is similar: its file is
// accessory_top, so the word LIST appears in neither path.
inline constexpr const char* MEMBER_LIST = "misc/prefabs/page/member/member_top_main_content_prefab";
inline constexpr const char* ACCESSORY_LIST_TOP = "misc/prefabs/page/accessory/accessory_top_main_content_prefab";
inline constexpr const char* QUEST_DETAIL = "misc/prefabs/page/quest_detail/quest_detail_content_prefab";
// This page, LOVE_CHOICE_MAIN and MATERIAL_QUEST_MAIN carry MAIN in the constant, taken up by the
// usual _main_content ending. The folder is the name without it, here love_member.
inline constexpr const char* LOVE_MEMBER_MAIN = "misc/prefabs/page/love_member/love_member_main_content_prefab";
inline constexpr const char* LOVE_CHOICE_MAIN = "misc/prefabs/page/love_choice/love_choice_main_content_prefab";
inline constexpr const char* MATERIAL_QUEST_MAIN =
    "misc/prefabs/page/material_quest/material_quest_main_content_prefab";
// Event pages leave misc/prefabs/page and lie under misc/event, followed by a group folder and
// then prefabs. The group is common, smr, krs or mes; the common folder holds the layouts whose
// file names mostly carry no group.
inline constexpr const char* EVENT_COLLECTION =
    "misc/event/common/prefabs/collection/event_collection_main_content_prefab";
inline constexpr const char* EVENT_STORY_LIST = "misc/event/common/prefabs/story/event_story_list_main_content_prefab";
inline constexpr const char* EVENT_RANKUP = "misc/event/common/prefabs/rankup/event_rankup_main_content_prefab";
// Belongs to krs by name but is stored in a krs subfolder of the common rankup folder, not under
// misc/event/krs. Work on the krs folder alone would miss it.
inline constexpr const char* EVENT_KRS_RANKUP =
    "misc/event/common/prefabs/rankup/krs/event_krs_rankup_main_content_prefab";
inline constexpr const char* EVENT_STORY = "misc/event/common/prefabs/story/event_story_main_content_prefab";
// The constant names no group, yet the path is the smr one, and the same holds for
// EVENT_FLASH_BATTLE_PREPARE. For the other groups use EVENT_KRS_BATTLE_PREPARE or
// EVENT_MES_BATTLE_PREPARE.
inline constexpr const char* EVENT_BATTLE_PREPARE = "misc/event/smr/prefabs/prepare/event_smr_battle_prepare_prefab";
inline constexpr const char* EVENT_FLASH_BATTLE_PREPARE =
    "misc/event/smr/prefabs/prepare/event_smr_flash_battle_prepare_prefab";
// The top page of a group lies directly in its prefabs folder, without a subfolder. The pattern is
// the same for krs and mes: event_krs_main_content_prefab and event_mes_main_content_prefab.
inline constexpr const char* EVENT_SMR_TOP = "misc/event/smr/prefabs/event_smr_main_content_prefab";
// The constant says GACHA, while folder and file say boxgacha. Two popups of this folder also have
// SMR in their constants; BOX_GACHA_RESET_POPUP and BOX_GACHA_UPDATE_POPUP do not.
inline constexpr const char* EVENT_SMR_GACHA =
    "misc/event/smr/prefabs/boxgacha/event_smr_boxgacha_top_main_content_prefab";
inline constexpr const char* EVENT_SMR_QUEST_LIST =
    "misc/event/smr/prefabs/quest_list/event_smr_quest_list_content_prefab";
// A page. EVENT_SMR_FLASH_MEMBER_POPUP is a popup from the same flash folder, and its file name
// has the words run together: eventsmrflashmemberpopup_prefab.
inline constexpr const char* EVENT_SMR_FLASH_MEMBER = "misc/event/smr/prefabs/flash/event_smr_flash_member_prefab";
// Stored with the quest list rather than in a folder of its own. The mes counterpart,
// EVENT_MES_LANE_SELECT, is not a page at all and stands among the views and popups.
inline constexpr const char* EVENT_SMR_LANE_SELECT =
    "misc/event/smr/prefabs/quest_list/event_smr_lane_select_content_prefab";
inline constexpr const char* EVENT_SMR_FLASH_BATTLE_DIFFICULTY_SELECTION =
    "misc/event/smr/prefabs/flash_battle/event_smr_flash_battle_difficulty_selection_prefab";
inline constexpr const char* EVENT_KRS_TOP = "misc/event/krs/prefabs/event_krs_main_content_prefab";
inline constexpr const char* EVENT_KRS_HISTORY_TOP =
    "misc/event/krs/prefabs/history/event_krs_history_main_content_prefab";
// Matches the smr and mes battle pages once the group is replaced in both places, folder and file
// name: krs/prefabs/prepare/event_krs_battle_prepare_prefab. Changing just one of the two gives a
// path that is not listed here.
inline constexpr const char* EVENT_KRS_BATTLE_PREPARE =
    "misc/event/krs/prefabs/prepare/event_krs_battle_prepare_prefab";
// The group replacement does not work for quest lists throughout: smr and krs use a quest_list
// folder, but EVENT_MES_QUEST_LIST lies in a folder called quest. Take the constant instead of
// composing the path.
inline constexpr const char* EVENT_KRS_QUEST_LIST =
    "misc/event/krs/prefabs/quest_list/event_krs_quest_list_content_prefab";
// The page of the promotion folder. The view EVENT_KRS_PROMOTION_COMPLETE comes from the same
// folder, so moving the folder affects both groups.
inline constexpr const char* EVENT_KRS_PROMOTION =
    "misc/event/krs/prefabs/promotion/event_krs_promotion_content_prefab";
// One of five story pages in the common event folder, next to EVENT_STORY_LIST, EVENT_STORY, the
// ranking reward page and EVENT_COLLECTION's neighbours in sibling folders. EVENT_STORY is the
// stem without a suffix and so is a prefix of the others.
inline constexpr const char* EVENT_STORY_TOP = "misc/event/common/prefabs/story/event_story_top_main_content_prefab";
inline constexpr const char* EVENT_STORY_RANKING_REWARD =
    "misc/event/common/prefabs/story/event_story_ranking_reward_main_content_prefab";
inline constexpr const char* EVENT_MES_TOP = "misc/event/mes/prefabs/event_mes_main_content_prefab";
inline constexpr const char* EVENT_MES_QUEST_LIST = "misc/event/mes/prefabs/quest/event_mes_quest_list_content_prefab";
inline constexpr const char* EVENT_MES_REWARD_LIST =
    "misc/event/mes/prefabs/reward/event_mes_reward_list_content_prefab";
// The mes story page has its own layout under misc/event/mes and does not use EVENT_STORY from the
// common folder.
inline constexpr const char* EVENT_MES_STORY = "misc/event/mes/prefabs/story/event_mes_story_content_prefab";
inline constexpr const char* EVENT_MES_BATTLE_PREPARE =
    "misc/event/mes/prefabs/prepare/event_mes_battle_prepare_prefab";
// The two campaign pages have different roots: this one lies under misc/prefabs/page/campaign,
// CAMPAIGN_LOTY_TOP_SCENE under misc/campaign. The file name here also runs its words together,
// unlike the other pages.
inline constexpr const char* CAMPAIGN_HONO_TOP_SCENE = "misc/prefabs/page/campaign/hono/campaignhonotop_prefab";
inline constexpr const char* CAMPAIGN_LOTY_TOP_SCENE = "misc/campaign/loty/prefabs/campaign_loty_main_content_prefab";
inline constexpr const char* MEMBER_MOVIE_VIEWER =
    "misc/prefabs/page/member_movie_viewer/member_movie_viewer_content_prefab";
} // namespace LayoutSceneName

/// Full-screen views
namespace LayoutUiViewName
{
// View files mostly write their words without underscores, as in tutorialmemberselectview_prefab,
// whereas page files separate them. Some end in view_prefab and others in viewcontent_prefab, so
// neither ending can be assumed.
inline constexpr const char* TUTORIAL_MEMBER_SELECT_VIEW =
    "misc/prefabs/page/tutorial/view/tutorialmemberselectview_prefab";
inline constexpr const char* TUTORIAL_CARD_LIST_VIEW = "misc/prefabs/page/tutorial/view/tutorialcardlistview_prefab";
// The first path under the common root, where layouts not tied to one page are kept. This view has
// a subfolder of its own there; the others in common/prefabs/views lie directly in that folder.
inline constexpr const char* DOWNLOADING_VIEW = "common/prefabs/views/downloadingview/downloadingviewcontent_prefab";
inline constexpr const char* MENU_VIEW = "common/prefabs/views/menuviewcontent_prefab";
inline constexpr const char* PRESENTBOX_VIEW = "common/prefabs/views/presentboxviewcontent_prefab";
// Views that belong to one area lie in the view subfolder of its page folder, here sns/view. The
// file is talkviewcontent_prefab, without the sns prefix that the next two have.
inline constexpr const char* SNS_TALK_VIEW = "misc/prefabs/page/sns/view/talkviewcontent_prefab";
inline constexpr const char* SNS_TALK_STORT_VIEW = "misc/prefabs/page/sns/view/snstalksortviewcontent_prefab";
// The constant speaks of changing a skin, while the file is called snsskinlistviewcontent, a skin
// list. Searching the paths for "change" does not lead here.
inline constexpr const char* SNS_CHANGE_SKIN_VIEW = "misc/prefabs/page/sns/view/snsskinlistviewcontent_prefab";
// Image, card and movie have separate full-screen views with matching file names:
// fullscreenimageviewcontent, fullscreencardviewcontent and fullscreenmovieviewcontent.
// SELFIE_MOVIE_VIEW is a fourth layout and not a setting of the movie view.
inline constexpr const char* FULL_SCREEN_IMAGE_VIEW = "common/prefabs/views/fullscreenimageviewcontent_prefab";
inline constexpr const char* FULL_SCREEN_CARD_VIEW = "common/prefabs/views/fullscreencardviewcontent_prefab";
inline constexpr const char* FULL_SCREEN_MOVIE_VIEW = "common/prefabs/views/fullscreenmovieviewcontent_prefab";
inline constexpr const char* SELFIE_MOVIE_VIEW = "common/prefabs/views/selfiemovieviewcontent_prefab";
// Departs from the joined spelling of the other view files: the stem is loginbonus_view_content.
// It also lies directly in the loginbonus folder, while the parts shown for login bonuses are in
// its unit subfolder.
inline constexpr const char* LOGIN_BONUS_VIEW = "misc/prefabs/page/loginbonus/loginbonus_view_content_prefab";
// The root here is misc/prefabs/view, in the singular and without "page". The common views use
// common/prefabs/views in the plural, so the two folders are easily confused.
inline constexpr const char* USER_LEVEL_UP_PERFORMANCE_VIEW =
    "misc/prefabs/view/userlevelup/userlevelupperformanceview_prefab";
inline constexpr const char* QUEST_INGAME_COMMUNICATION_VIEW =
    "misc/prefabs/page/quest_ingame/view/questingamecommunicationview_prefab";
inline constexpr const char* EVENT_STAGE_OCCURED_VIEW = "misc/event/common/prefabs/view/eventstageoccuredview_prefab";
// The folder is memory_rank and the file is eventrankupbarview, so it is separate from the rankup
// folder that holds the page EVENT_RANKUP.
inline constexpr const char* EVENT_MEMORY_RANKUP_VIEW =
    "misc/event/common/prefabs/memory_rank/eventrankupbarview_prefab";
inline constexpr const char* EVENT_KSR_RELATIONSHIP_VIEW =
    "misc/event/krs/prefabs/history/eventkrsrelationshipview_prefab";
// Has no _VIEW in its name although it stands among the views, and the file stem promotioncomplete
// carries neither krs nor view. The folder is what ties it to the krs event.
inline constexpr const char* EVENT_KRS_PROMOTION_COMPLETE = "misc/event/krs/prefabs/promotion/promotioncomplete_prefab";
// This path and the next stand again under the same names in LayoutPopupName. A changed path must
// be changed in both groups, or views and popups would open different layouts. The namespace is
// what tells a reader which way the layout is opened.
inline constexpr const char* EVENT_MES_STORY_ENDING = "misc/event/mes/prefabs/dialog/eventmesstroyend_prefab";
inline constexpr const char* EVENT_MES_LANE_SELECT = "misc/event/mes/prefabs/dialog/eventmesstoryselect_prefab";
inline constexpr const char* EVENT_MES_END_READ_ANIMATION =
    "misc/event/mes/prefabs/story/eventmesendreadanimview_prefab";
// The result and chapter views lie in mes/prefabs/view, while the ending and lane selection come
// from dialog and the reading animation from story. The mes views are thus spread over three
// folders.
inline constexpr const char* EVENT_MES_STORY_RESULT_VIEW = "misc/event/mes/prefabs/view/eventmesstoryresultview_prefab";
inline constexpr const char* EVENT_MES_CHAPTER_COMPLETE_VIEW =
    "misc/event/mes/prefabs/view/eventmeschaptercompleteview_prefab";
inline constexpr const char* CAMPAIGN_BIRTHDAY_BDCARD_VIEW =
    "misc/prefabs/page/campaign/birthday/view/campaignbirthdaybdcardview_prefab";
// These three tooltips are opened as views and lie in the accessory page's tooltip folder. The
// tooltips in LayoutComponentName are parts from common/prefabs/components/general and have other
// paths.
inline constexpr const char* ACCESSORY_COMPLETE_SALE_TOOLTIP_VIEW =
    "misc/prefabs/page/accessory/tooltip/accessorycompletesaletooltipview_prefab";
inline constexpr const char* ACCESSORY_LEVEL_UP_TOOLTIP_VIEW =
    "misc/prefabs/page/accessory/tooltip/accessoryleveluptooltipview_prefab";
// Differs from the level-up tooltip above by the word gauge in the middle of the file name. The
// two are separate layouts, so both need attention when the level-up display changes.
inline constexpr const char* ACCESSORY_LEVEL_UP_GAUGE_TOOLTIP_VIEW =
    "misc/prefabs/page/accessory/tooltip/accessorylevelupgaugetooltipview_prefab";
} // namespace LayoutUiViewName

/// Popups
namespace LayoutPopupName
{
// The file is connectionerrorpopup, while the constant says CONNECTING and LAYOUT. Most popup
// files join their words and end in popup_prefab; popups used across the game lie in
// common/prefabs/popup.
inline constexpr const char* CONNECTING_ERROR_LAYOUT = "common/prefabs/popup/connectionerrorpopup_prefab";
inline constexpr const char* WEB_VIEW_POPUP = "common/prefabs/popup/webviewpopup_prefab";
// Some popups have a folder named after themselves, here scrolltextpopup/scrolltextpopup_prefab.
// Others, such as SIMPLE_ERROR_POPUP, lie directly in the popup folder, so the depth of a path is
// not fixed.
inline constexpr const char* SCROLL_TEXT_POPUP = "common/prefabs/popup/scrolltextpopup/scrolltextpopup_prefab";
inline constexpr const char* SIMPLE_ERROR_POPUP = "common/prefabs/popup/simpleerrorpopup_prefab";
inline constexpr const char* SIMPLE_MESSAGE_POPUP = "common/prefabs/popup/messagepopup/simplemessagepopup_prefab";
// A popup of one page lies in the popup subfolder of that page's folder, here top/popup. The
// download, terms, update, maintenance, cache and user data popups below share this folder.
inline constexpr const char* TOP_MENU_POPUP = "misc/prefabs/page/top/popup/topmenupopup_prefab";
// The name does not end in _POPUP, but the file does: memberlistrefinepopup. Several constants in
// this group are like it, so a search for _POPUP does not list the whole group.
inline constexpr const char* MEMBER_LIST_REFINE = "common/prefabs/popup/memberlistrefinepopup_prefab";
// The popup with the registration form's name, not the page: that is
// LayoutSceneName::USER_REGISTER. The confirmation next to it spells the word out,
// userregisterconfirmpopup.
inline constexpr const char* USER_REGIST = "common/prefabs/popup/userregistpopup_prefab";
inline constexpr const char* USER_REGISTER_CONFIRM_POPUP = "common/prefabs/popup/userregisterconfirmpopup_prefab";
inline constexpr const char* USE_ITEM_CONFIRM_POPUP = "common/prefabs/popup/useitemconfirmpopup_prefab";
// The album version below is a separate layout whose name inserts "album" before "popup":
// userdatepickympopup and userdatepickymalbumpopup. Replacing one does not change the other.
inline constexpr const char* USER_DATE_PICK_YM_POPUP = "common/prefabs/popup/userdatepickympopup_prefab";
inline constexpr const char* USER_DATE_PICK_YM_ALBUM_POPUP = "common/prefabs/popup/userdatepickymalbumpopup_prefab";
inline constexpr const char* ASSET_DOWNLOAD_POPUP = "misc/prefabs/page/top/popup/assetdownloadpopup_prefab";
inline constexpr const char* SETTING_POPUP = "common/prefabs/popup/settingpopup_prefab";
inline constexpr const char* PRESENTBOX_HISTORY_POPUP = "common/prefabs/popup/presentboxhistorypopup_prefab";
// First of two terms popups: termsofservicepopup and termsofserviceupdatepopup. Neither is derived
// from the other at run time here; they are independent texts, so a renamed folder has to be
// corrected twice.
inline constexpr const char* TERMS_OF_SERVICE_POPUP = "misc/prefabs/page/top/popup/termsofservicepopup_prefab";
inline constexpr const char* TERMS_OF_SERVICE_UPDATE_POPUP =
    "misc/prefabs/page/top/popup/termsofserviceupdatepopup_prefab";
inline constexpr const char* UPDATE_RESOURCE_POPUP = "misc/prefabs/page/top/popup/updateresourcepopup_prefab";
inline constexpr const char* UPDATE_APP_POPUP = "misc/prefabs/page/top/popup/updateapppopup_prefab";
inline constexpr const char* MAINTENANCE_POPUP = "misc/prefabs/page/top/popup/maintenancepopup_prefab";
inline constexpr const char* CACHE_CLEAR_POPUP = "misc/prefabs/page/top/popup/cacheclearpopup_prefab";
inline constexpr const char* USER_DATA_DELETE_POPUP = "misc/prefabs/page/top/popup/userdatadeletepopup_prefab";
inline constexpr const char* USER_DATA_DELETE_CONFIRM_POPUP =
    "misc/prefabs/page/top/popup/userdatadeleteconfirmpopup_prefab";
inline constexpr const char* MYPAGE_FORCE_POPUP = "misc/prefabs/page/mypage/popup/mypageforcepopup_prefab";
inline constexpr const char* MYPAGE_SUPPORT_POINT_POPUP =
    "misc/prefabs/page/mypage/popup/mypagesupportpointpopup_prefab";
inline constexpr const char* MEMBER_SELECT_CONFIRM_POPUP = "common/prefabs/popup/memberselectconfirmpopup_prefab";
// The gacha popups from here to BOX_GACHA_LIST_CONFIRM_POPUP come from the gacha page's popup
// folder. This one and GACHA_COMMIT_POPUP are separate layouts for drawing and committing.
inline constexpr const char* GACHA_DRAW_POPUP = "misc/prefabs/page/gacha/popup/gachadrawpopup_prefab";
inline constexpr const char* GACHA_COMMIT_POPUP = "misc/prefabs/page/gacha/popup/gachacommitpopup_prefab";
inline constexpr const char* GACHA_PICKUP_LIST_POPUP = "misc/prefabs/page/gacha/popup/gachapickuplistpopup_prefab";
inline constexpr const char* GACHA_DETAIL_POPUP = "misc/prefabs/page/gacha/popup/gachadetailpopup_prefab";
inline constexpr const char* GACHA_CARD_INTRODUCE_POPUP =
    "misc/prefabs/page/gacha/popup/gachacardintroducepopup_prefab";
inline constexpr const char* SELECTION_GACHA_POPOP = "misc/prefabs/page/gacha/popup/selectiongachapopup_prefab";
inline constexpr const char* SELECTION_GACHA_CONRIM_POPOP =
    "misc/prefabs/page/gacha/popup/selectiongachacomfirmpopup_prefab";
// Kept with the gacha popups despite the tutorial in its name; the tutorial folder holds none of
// the popups. It is a separate layout from GACHA_DETAIL_POPUP, so a change to one is not seen in
// the other.
inline constexpr const char* TUTORIAL_GACHA_DETAIL_POPUP =
    "misc/prefabs/page/gacha/popup/tutorialgachadetailpopup_prefab";
inline constexpr const char* TICKET_GACHA_POPOP = "misc/prefabs/page/gacha/popup/ticketgachapopup_prefab";
inline constexpr const char* CHOICE_GACHA_POPOP = "misc/prefabs/page/gacha/popup/choicegachapopup_prefab";
inline constexpr const char* ITEM_GACHA_RESULT_POPOP = "misc/prefabs/page/gacha/popup/itemgacharesultpopup_prefab";
// The box gacha popups are split between two places. This one and the list confirmation lie with
// the ordinary gacha, while BOX_GACHA_RESET_POPUP and BOX_GACHA_UPDATE_POPUP lie in the smr
// event's boxgacha folder.
inline constexpr const char* BOX_GACHA_DETAIL_POPUP = "misc/prefabs/page/gacha/popup/boxgachadetailpopup_prefab";
inline constexpr const char* BOX_GACHA_LIST_CONFIRM_POPUP =
    "misc/prefabs/page/gacha/popup/boxgachalistconfirmpopup_prefab";
// The refine, sort and list popups for cards lie in the common folder, not in the card_list page's
// folder. CARD_SELL_CONFIRM_POPUP does come from that page.
inline constexpr const char* CARD_LIST_REFINE_POPUP = "common/prefabs/popup/cardlistrefinepopup_prefab";
inline constexpr const char* CARD_LIST_SORT_POPUP = "common/prefabs/popup/cardlistsortpopup_prefab";
inline constexpr const char* CARD_LIST_POPUP = "common/prefabs/popup/cardlistpopup_prefab";
// Nested deeper than its neighbours, in status/card_level, and spelled with underscores
// throughout. The file name repeats the last folder: card_level/card_level_popup_prefab.
inline constexpr const char* CARD_LEVEL_POPUP =
    "misc/prefabs/page/card_detail/popup/status/card_level/card_level_popup_prefab";
inline constexpr const char* CARD_SELL_CONFIRM_POPUP =
    "misc/prefabs/page/card_list/popup/cardstoragesellconfirmpopup_prefab";
// The four potential board popups differ by one word between a fixed beginning and end:
// potentialboard, then single, multi, reward or item, then popup_prefab.
inline constexpr const char* POTENTIAL_BOARD_SINGLE_POPUP =
    "misc/prefabs/page/potential_board/popup/potentialboardsinglepopup_prefab";
inline constexpr const char* POTENTIAL_BOARD_MULTI_POPUP =
    "misc/prefabs/page/potential_board/popup/potentialboardmultipopup_prefab";
inline constexpr const char* POTENTIAL_BOARD_REWARD_POPUP =
    "misc/prefabs/page/potential_board/popup/potentialboardrewardpopup_prefab";
inline constexpr const char* POTENTIAL_BOARD_ITEM_POPUP =
    "misc/prefabs/page/potential_board/popup/potentialboarditempopup_prefab";
// The deck popups mix two spellings: team_name_change_popup and auto_deck_popup have underscores,
// deckresetpopup has none. Copy the exact text when adding a popup to this folder.
inline constexpr const char* TEAM_NAME_CHANGE_POPUP = "misc/prefabs/page/deck/popup/team_name_change_popup_prefab";
inline constexpr const char* SKILL_CONFIRM_POPUP = "misc/prefabs/page/card_detail/popup/skillconfirmpopup_prefab";
// Costume popups lie in a costume page folder, although LayoutSceneName lists no page from it.
// COSTUME_RELEASE_POPUP and COSTUME_UNLOCK_CONDITION_POPUP come from the same place.
inline constexpr const char* COSTUME_CHANGE_POPUP = "misc/prefabs/page/costume/popup/costumechangepopup_prefab";
inline constexpr const char* AUTO_DECK_POPUP = "misc/prefabs/page/deck/popup/auto_deck_popup_prefab";
inline constexpr const char* COSTUME_RELEASE_POPUP = "misc/prefabs/page/costume/popup/costumereleasepopup_prefab";
inline constexpr const char* LIVE_INFO_POPUP = "misc/prefabs/page/live/popup/liveinfopopup_prefab";
inline constexpr const char* LIVE_MUSIC_INFO_POPUP = "misc/prefabs/page/live/popup/livemusicinfopopup_prefab";
// The reset popup and its result are two layouts, liveresetpopup and liveresetresultpopup.
// DECK_RESET_POPUP is unrelated to them by path and lies with the deck page.
inline constexpr const char* LIVE_RESET_POPUP = "misc/prefabs/page/live/popup/liveresetpopup_prefab";
inline constexpr const char* LIVE_RESET_RESULT_POPUP = "misc/prefabs/page/live/popup/liveresetresultpopup_prefab";
inline constexpr const char* DECK_RESET_POPUP = "misc/prefabs/page/deck/popup/deckresetpopup_prefab";
inline constexpr const char* CARD_EVOLUTION_POPUP = "misc/prefabs/page/card_detail/popup/cardevolutionpopup_prefab";
// A separate evolution layout, chosen by name instead of CARD_EVOLUTION_POPUP; nothing in this
// header makes the choice, so the caller has to pick the right one.
inline constexpr const char* CARD_EVOLUTION_FOR_UNDER_RARITY_THREE_POPUP =
    "misc/prefabs/page/card_detail/popup/cardevolutionforunderraritythreepopup_prefab";
inline constexpr const char* CARD_EVOLUTION_PIECE_CONFIRM_POPUP =
    "misc/prefabs/page/card_detail/popup/cardevolutionpiececonfirmpopup_prefab";
// The popup for card details is common to the whole game, while the page CARD_DETAIL and its
// special popups lie under misc/prefabs/page/card_detail. The dictionary popup sits one level
// deeper, in carddetail.
inline constexpr const char* CARD_DETAIL_POPUP = "common/prefabs/popup/carddetailpopup_prefab";
inline constexpr const char* CARD_DICTIONARY_POPUP = "common/prefabs/popup/carddetail/carddictionarypopup_prefab";
inline constexpr const char* CARD_SKILL_DETAIL_POPUP =
    "misc/prefabs/page/card_detail/popup/cardskilldetailpopup_prefab";
inline constexpr const char* MEMORY_SERIAS_SORT_POPUP = "common/prefabs/popup/cardseriesortpopup_prefab";
// Constants beginning with MEMORY_ mostly lead into the card_detail page's popup/status folders,
// one subfolder per action. Looking for a memory folder finds none of these layouts.
inline constexpr const char* MEMORY_LEVEL_LIMIT_OPEN =
    "misc/prefabs/page/card_detail/popup/status/levellimitopen/level_limit_open_popup_prefab";
// Stored as a general component and ending in popbar_prefab, yet listed with the popups. It is the
// result counterpart of the level limit popup above, whose files lie elsewhere.
inline constexpr const char* MEMORY_LEVEL_LIMIT_OPEN_RESULT_POPBAR =
    "common/prefabs/components/general/levellimitopen_popbar_prefab";
inline constexpr const char* MEMORY_LEVEL_LIMIT_OPEN_CONFIRM =
    "misc/prefabs/page/card_detail/popup/status/levellimitopen/levellimitopenconfirmpopup_prefab";
// Choosing, confirming and warning are three layouts in the accessorychange folder, told apart by
// the ending: changepopup, changeconfirmpopup and changewarningpopup.
inline constexpr const char* MEMORY_ACCESSORY_CHANGE =
    "misc/prefabs/page/card_detail/popup/status/accessorychange/accessorychangepopup_prefab";
inline constexpr const char* MEMORY_ACCESSORY_CHANGE_CONFIRM =
    "misc/prefabs/page/card_detail/popup/status/accessorychange/accessorychangeconfirmpopup_prefab";
inline constexpr const char* MEMORY_ACCESORY_CHANGE_WARNING =
    "misc/prefabs/page/card_detail/popup/status/accessorychange/accessorychangewarningpopup_prefab";
inline constexpr const char* MEMORY_AUTO_SKILL_CHECK =
    "misc/prefabs/page/card_detail/popup/status/autoskill/autoskillcheckpopup_prefab";
// Its confirmation, MEMORY_RANKUP_CONFIRM, lies in the same rankupevolution folder but is named
// evorankupconfirmpopup, so the two file names share no common beginning.
inline constexpr const char* MEMORY_RANKUP_EVOLUTION =
    "misc/prefabs/page/card_detail/popup/status/rankupevolution/memory_rankup_evolution_popup_prefab";
inline constexpr const char* MEMORY_SKILL_CHANGE =
    "misc/prefabs/page/card_detail/popup/status/skillchange/memoryskillchangepopup_prefab";
inline constexpr const char* MEMORY_RANKUP_CONFIRM =
    "misc/prefabs/page/card_detail/popup/status/rankupevolution/evorankupconfirmpopup_prefab";
// The detail popup for passive skills lies in the skillchange folder with MEMORY_SKILL_CHANGE.
// CARD_SKILL_DETAIL_POPUP is another layout and lies one level up, directly in the card_detail
// page's popup folder.
inline constexpr const char* CARD_PASSIVESKILL_DETAIL_POPUP =
    "misc/prefabs/page/card_detail/popup/status/skillchange/passiveskilldetailpopup_prefab";
inline constexpr const char* ITEM_SELL_POPUP = "misc/prefabs/page/item/popup/itemsellpopup_prefab";
inline constexpr const char* ITEM_SELL_DONE_POPUP = "misc/prefabs/page/item/popup/itemselldonepopup_prefab";
// The ticket popups build their names in steps: itemselectticket, then confirm or result, then
// acquired for the second version of each. ITEM_SELECT_TICKET_RESULT_ACQUIRED_POPUP therefore
// gives itemselectticketresultacquiredpopup.
inline constexpr const char* ITEM_SELECT_TICKET_POPUP = "misc/prefabs/page/item/popup/itemselectticketpopup_prefab";
inline constexpr const char* ITEM_SELECT_TICKET_CONFIRM_POPUP =
    "misc/prefabs/page/item/popup/itemselectticketconfirmpopup_prefab";
inline constexpr const char* ITEM_SELECT_TICKET_CONFIRM_ACQUIRED_POPUP =
    "misc/prefabs/page/item/popup/itemselectticketconfirmacquiredpopup_prefab";
inline constexpr const char* ITEM_SELECT_TICKET_RESULT_POPUP =
    "misc/prefabs/page/item/popup/itemselectticketresultpopup_prefab";
inline constexpr const char* ITEM_SELECT_TICKET_RESULT_ACQUIRED_POPUP =
    "misc/prefabs/page/item/popup/itemselectticketresultacquiredpopup_prefab";
inline constexpr const char* EDIT_USER_COMMENT_POPUP = "misc/prefabs/page/profile/popup/editusercommentpopup_prefab";
inline constexpr const char* CONFRIM_USER_COMMENT_POPUP =
    "misc/prefabs/page/profile/popup/confrimusercommentpopup_prefab";
// The edit popup is called edituserprivatepopup, but its confirmation adds a word:
// confirmuserprivateinfopopup. Exchanging edit for confirm in the file name does not give the
// second path.
inline constexpr const char* EDIT_USER_PRIVATE_POPUP = "misc/prefabs/page/profile/popup/edituserprivatepopup_prefab";
inline constexpr const char* CONFIRM_USER_PRIVATE_INFO_POPUP =
    "misc/prefabs/page/profile/popup/confirmuserprivateinfopopup_prefab";
// The two emblem popups for the profile lie with the profile page. The emblem page's folder holds
// EMBLEM_NARROW_DOWN_POPUP instead.
inline constexpr const char* USER_PROFILE_KARESHI_EMBLEM_SETTING_POPUP =
    "misc/prefabs/page/profile/popup/userprofilekareshiemblemsettingpopup_prefab";
inline constexpr const char* USER_PROFILE_KARESHI_EMBLEM_LIST_POPUP =
    "misc/prefabs/page/profile/popup/userprofilekareshiemblemlistpopup_prefab";
// Room popups keep the room prefix in the file name although the folder already says room.
// ROOM_ROOM_ITEM_SELECT_POPUP therefore has the word twice, in the constant and in
// roomroomitemselectpopup.
inline constexpr const char* ROOM_RANK_REWARD_LIST_POPUP =
    "misc/prefabs/page/room/popup/roomrankrewardlistpopup_prefab";
inline constexpr const char* ROOM_SPECIAL_REWARD_RELEASE_POPUP =
    "misc/prefabs/page/room/popup/roomspecialrewardreleasepopup_prefab";
inline constexpr const char* ROOM_MISSION_DETAIL_POPUP = "misc/prefabs/page/room/popup/roommissiondetailpopup_prefab";
inline constexpr const char* ROOM_ROOM_ITEM_SELECT_POPUP =
    "misc/prefabs/page/room/popup/roomroomitemselectpopup_prefab";
// The eleven data transfer popups share the folder data_taransfer, while their file names contain
// datatransfer. Copy the folder text exactly when adding another one.
inline constexpr const char* DATA_TRANSFER_RESET_PASSWORD_POPUP =
    "misc/prefabs/page/data_taransfer/popup/datatransferresetpasswordpopup_prefab";
// For the three TOP popups the word moves to the front of the file name:
// topdatatransferinputpopup, not datatransfertopinputpopup. They still lie in the data transfer
// folder and not in top/popup.
inline constexpr const char* DATA_TRANSFER_TOP_INPUT_POPUP =
    "misc/prefabs/page/data_taransfer/popup/topdatatransferinputpopup_prefab";
inline constexpr const char* DATA_TRANSFER_REGISTER_POPUP =
    "misc/prefabs/page/data_taransfer/popup/datatransferregisterpopup_prefab";
inline constexpr const char* DATA_TRANSFER_CHANGE_ACCOUNT_SELECT_POPUP =
    "misc/prefabs/page/data_taransfer/popup/datatransferchangeaccountselectpopup_prefab";
inline constexpr const char* DATA_TRANSFER_LOGIN_POPUP =
    "misc/prefabs/page/data_taransfer/popup/datatransferloginpopup_prefab";
inline constexpr const char* DATA_TRANSFER_CHANGE_EMAIL_POPUP =
    "misc/prefabs/page/data_taransfer/popup/datatransferchangemailpopup_prefab";
inline constexpr const char* DATA_TRANSFER_CHANGE_PASSWORD_POPUP =
    "misc/prefabs/page/data_taransfer/popup/datatransferchangepasswordpopup_prefab";
inline constexpr const char* DATA_TRANSFER_CHANGE_ACCOUNT_FINISH_POPUP =
    "misc/prefabs/page/data_taransfer/popup/datatransferchangeaccountfinishpopup_prefab";
inline constexpr const char* DATA_TRANSFER_TOP_MESSAGE_POPUP =
    "misc/prefabs/page/data_taransfer/popup/topdatatransfermessagepopup_prefab";
inline constexpr const char* DATA_TRANSFER_TOP_PLAYER_INFO_POPUP =
    "misc/prefabs/page/data_taransfer/popup/topdatatransfershowplayerinfopopup_prefab";
inline constexpr const char* DATA_TRANSFER_CAUTION_POPUP =
    "misc/prefabs/page/data_taransfer/popup/datatransfercautionpopup_prefab";
// Shop popups share one folder, but their files start in different ways: shopproduct, purchaseage,
// product, productshop, historycurrency. Sorting the folder by name therefore does not keep
// related popups together.
inline constexpr const char* SHOP_PRODUCT_LIST_POPUP = "misc/prefabs/page/shop/popup/shopproductlistpopup_prefab";
inline constexpr const char* SHOP_PRODUCT_CONFIRM_POPUP = "misc/prefabs/page/shop/popup/shopproductconfirmpopup_prefab";
inline constexpr const char* PURCHASE_AGE_TOP_POPUP = "misc/prefabs/page/shop/popup/purchaseagetoppopup_prefab";
inline constexpr const char* PURCHASE_AGE_INPUT_POPUP = "misc/prefabs/page/shop/popup/purchaseageinputpopup_prefab";
inline constexpr const char* PURCHASE_AGE_CONFIRM_POPUP = "misc/prefabs/page/shop/popup/purchaseageconfirmpopup_prefab";
// The age attention popup starts with productuserage, whereas the three age popups above start
// with purchaseage. A search for purchaseage in the paths misses this one.
inline constexpr const char* PURCHASE_USER_AGE_ATTENTION_POPUP =
    "misc/prefabs/page/shop/popup/productuserageattentionpopup_prefab";
inline constexpr const char* SHOP_PRODUCT_FINISH_ITEM_POPUP =
    "misc/prefabs/page/shop/popup/productshopfinishitempopup_prefab";
inline constexpr const char* SHOP_PRODUCT_HISTORY_CURRENCY_POPUP =
    "misc/prefabs/page/shop/popup/historycurrencypopup_prefab";
inline constexpr const char* SHOP_CURRENCY_LIMIT_POPUP =
    "misc/prefabs/page/shop/popup/productcurrencylimitpopup_prefab";
// The file says shopitemsetdetail, with a "set" that the constant leaves out. Item and medal
// purchases have separate confirm and finish popups below.
inline constexpr const char* SHOP_ITEM_DETAIL_POPUP = "misc/prefabs/page/shop/popup/shopitemsetdetailpopup_prefab";
inline constexpr const char* SHOP_ITEM_CNFIRM_POPUP = "misc/prefabs/page/shop/popup/shopitemconfirmpopup_prefab";
inline constexpr const char* SHOP_MEDAL_CNFIRM_POPUP = "misc/prefabs/page/shop/popup/shopmedalcnfirmpopup_prefab";
inline constexpr const char* SHOP_ITEM_FINISH_POPUP = "misc/prefabs/page/shop/popup/shopitemfinishpopup_prefab";
inline constexpr const char* SHOP_MEDAL_FINISH_POPUP = "misc/prefabs/page/shop/popup/shopmedalfinishpopup_prefab";
inline constexpr const char* CONVERT_MEDAL_POPUP = "misc/prefabs/page/shop/popup/convertmedalpopup_prefab";
inline constexpr const char* STORY_CHAPTER_SELECT_POPUP =
    "misc/prefabs/page/story/popup/storychapterselectpopup_prefab";
// Unlock conditions for ordinary and event stories are two layouts; the second inserts "event"
// after "story". Room stories use a third, STORY_ROOM_RELEASE_CONDITION_POPUP, which says release
// instead of unlock.
inline constexpr const char* STORY_UNLOCK_CONDITION_POPUP =
    "misc/prefabs/page/story/popup/storyunlockconditionpopup_prefab";
inline constexpr const char* STORY_EVENT_UNLOCK_CONDITION_POPUP =
    "misc/prefabs/page/story/popup/storyeventunlockconditionpopup_prefab";
inline constexpr const char* STORY_NEX_READ_POPUP = "misc/prefabs/page/story/popup/storynexreadpopup_prefab";
inline constexpr const char* STORY_ROOM_DETAIL_POPUP = "misc/prefabs/page/story/popup/storyroomdetailpopup_prefab";
inline constexpr const char* STORY_ROOM_RELEASE_CONDITION_POPUP =
    "misc/prefabs/page/story/popup/storyroomreleaseconditionpopup_prefab";
inline constexpr const char* STORY_EVENT_TERM_FILTER_POPUP =
    "misc/prefabs/page/story/popup/storyeventtermfilterpopup_prefab";
inline constexpr const char* ALUMN_RELEASE_CONDITION_POPUP =
    "misc/prefabs/page/album/popup/alumnreleaseconditionpopup_prefab";
// The condition popup for voices lies with the album page's popups, not in the collection folder
// where the voice collection page is.
inline constexpr const char* VOICE_OPEN_UNLOCK_CONDITION_POPUP =
    "misc/prefabs/page/album/popup/voiceopenunlockconditionpopup_prefab";
// Most of the profile popups come in pairs of change and confirm for one field, such as
// userprofileusernamechangepopup and userprofileusernameconfirmpopup. The birthday has a third,
// for input, and the card has a change popup alone.
inline constexpr const char* PROFILE_USER_NAME_CHANGE_POPUP =
    "misc/prefabs/page/profile/popup/userprofileusernamechangepopup_prefab";
inline constexpr const char* PROFILE_FULL_NAME_CHANGE_POPUP =
    "misc/prefabs/page/profile/popup/userprofilefullnamechangepopup_prefab";
inline constexpr const char* PROFILE_INTRODUCTION_CHANGE_POPUP =
    "misc/prefabs/page/profile/popup/userprofileintroductionchangepopup_prefab";
inline constexpr const char* PROFILE_CARD_CHANGE_POPUP =
    "misc/prefabs/page/profile/popup/userprofilecardchangepopup_prefab";
inline constexpr const char* PROFILE_USER_NAME_CONFIRM_POPUP =
    "misc/prefabs/page/profile/popup/userprofileusernameconfirmpopup_prefab";
inline constexpr const char* PROFILE_FULL_NAME_CONFIRM_POPUP =
    "misc/prefabs/page/profile/popup/userprofilefullnameconfirmpopup_prefab";
inline constexpr const char* PROFILE_BIRTHDAY_CHANGE_POPUP =
    "misc/prefabs/page/profile/popup/userprofileuserbirthdaychangepopup_prefab";
inline constexpr const char* PROFILE_BIRTHDAY_CONFIRM_POPUP =
    "misc/prefabs/page/profile/popup/userprofileuserbirthdayconfirmpopup_prefab";
inline constexpr const char* PROFILE_BIRTHDAY_INPUT_POPUP =
    "misc/prefabs/page/profile/popup/userprofileuserbirthdayinputpopup_prefab";
inline constexpr const char* PROFILE_INTRODUCTION_CONFIRM_POPUP =
    "misc/prefabs/page/profile/popup/userprofileintroductionconfirmpopup_prefab";
// The two favourite member popups drop the userprofile prefix that the other profile fields have:
// favoritememberchangepopup and favoritememberchangeagainpopup. They are still in the profile
// folder.
inline constexpr const char* PROFILE_FAVORITE_MEMBER_CHANGE_POPUP =
    "misc/prefabs/page/profile/popup/favoritememberchangepopup_prefab";
inline constexpr const char* PROFILE_FAVORITE_MEMBER_CHANGE_AGAIN_POPUP =
    "misc/prefabs/page/profile/popup/favoritememberchangeagainpopup_prefab";
inline constexpr const char* FRIEND_GREETING_POPUP = "misc/prefabs/page/friend/popup/friendgreetingpopup_prefab";
inline constexpr const char* FRIEND_CONFIRM_POPUP = "misc/prefabs/page/friend/popup/friendconfirmpopup_prefab";
inline constexpr const char* FRIEND_SEARCH_BY_ID_POPUP = "misc/prefabs/page/friend/popup/friendsearchbyidpopup_prefab";
// The replay popup is common, while TALK_MENU_POPUP belongs to the sns page. The shared TALK
// prefix does not mean a shared folder.
inline constexpr const char* TALK_REPLAY_POPUP = "common/prefabs/popup/talkreplaypopup_prefab";
// Lies in the love_choice page's folder and is named choiceanswerhistorypopup; the words KEY_TALK
// appear nowhere in the path.
inline constexpr const char* KEY_TALK_ANSWER_HISTORY_POPUP =
    "misc/prefabs/page/love_choice/popup/choiceanswerhistorypopup_prefab";
// The filter, sort and level-up popups have a folder each, named like the file. The sale
// confirmation lies directly in the accessory popup folder, and the detail popup is in the common
// one.
inline constexpr const char* ACCESSORY_FILTER_POPUP =
    "misc/prefabs/page/accessory/popup/accessoryfilterpopup/accessoryfilterpopup_prefab";
inline constexpr const char* ACCESSORY_SORT_POPUP =
    "misc/prefabs/page/accessory/popup/accessorysortpopup/accessorysortpopup_prefab";
inline constexpr const char* ACCESSORY_LEVELUP_POPUP =
    "misc/prefabs/page/accessory/popup/accessoryleveluppopup/accessoryleveluppopup_prefab";
inline constexpr const char* ACCESSORY_CONFIRM_SALE_POPUP =
    "misc/prefabs/page/accessory/popup/accessoryconfirmsalepopup_prefab";
inline constexpr const char* ACCESSORY_DETAIL_POPUP = "common/prefabs/popup/accessorydetailpopup_prefab";
inline constexpr const char* TALK_MENU_POPUP = "misc/prefabs/page/sns/popup/talkmenupopup_prefab";
// Popups shared between events lie in misc/event/common/prefabs/popup. Those tied to the shop,
// battle preparation, special bonus or rankup have a popup folder inside that feature's folder
// instead.
inline constexpr const char* EVENT_BOOST_SP_POPUP = "misc/event/common/prefabs/popup/eventboostsppopup_prefab";
inline constexpr const char* EVENT_STORY_SPECIAL_EFFECT_LIST_POPUP =
    "misc/event/common/prefabs/popup/eventstoryspecialeffectlistpopup_prefab";
inline constexpr const char* EVENT_STORY_RANKING_LIST_SORT_POPUP =
    "misc/event/common/prefabs/popup/eventstoryrankinglistsortpopup_prefab";
// The stage info and stage level popups differ in one word near the end of a long name,
// eventstorylivestageinfopopup and eventstorylivestagelevelpopup, so check the constant when
// choosing between them.
inline constexpr const char* EVENT_STORY_LIVE_STAGE_INFO_POPUP =
    "misc/event/common/prefabs/popup/eventstorylivestageinfopopup_prefab";
inline constexpr const char* EVENT_STORY_LIVE_STAGE_LEVEL_POPUP =
    "misc/event/common/prefabs/popup/eventstorylivestagelevelpopup_prefab";
inline constexpr const char* EVENT_STORY_RELEASE_POPUP =
    "misc/event/common/prefabs/popup/eventstoryreleasepopup_prefab";
inline constexpr const char* EVENT_STORY_REWARD_LIST_SORT_POPUP =
    "misc/event/common/prefabs/popup/eventstoryrewardlistsortpopup_prefab";
inline constexpr const char* EVENT_SHOP_POPUP = "misc/event/common/prefabs/shop/popup/event_shop_popup_prefab";
inline constexpr const char* EVENT_BATTLE_SKIP_CONFIRM =
    "misc/event/common/prefabs/prepare/popup/eventbattleskipconfirmpopup_prefab";
inline constexpr const char* EVENT_SPECIAL_BONUS_POPUP =
    "misc/event/common/prefabs/special_bonus/popup/event_special_bonus_popup_prefab";
// One of three challenge popups. CHALLENGE_POPUP is the common one, this is the one shared by
// events, and EVENT_MES_CHALLENGE_POPUP is the mes layout; the caller chooses by the constant.
inline constexpr const char* EVENT_CHALLENGE_POPUP = "misc/event/common/prefabs/popup/eventchallengepopup_prefab";
inline constexpr const char* EVENT_SMR_GACHA_DRAW_POPUP = "misc/event/smr/prefabs/boxgacha/eventgachadrawpopup_prefab";
inline constexpr const char* EVENT_SMR_BOXGACHA_SETTING_POPUP =
    "misc/event/smr/prefabs/boxgacha/boxgachasettingpopup_prefab";
// The constant names no event, but the path is in the smr event's boxgacha folder, as is the
// update popup below. Renaming that folder affects both, along with the two EVENT_SMR popups
// above.
inline constexpr const char* BOX_GACHA_RESET_POPUP = "misc/event/smr/prefabs/boxgacha/boxgacharesetpopup_prefab";
inline constexpr const char* BOX_GACHA_UPDATE_POPUP =
    "misc/event/smr/prefabs/boxgacha/boxgachaupdateconfirmpopup_prefab";
inline constexpr const char* EVENT_RANKUP_FILTER_POPUP =
    "misc/event/common/prefabs/rankup/popup/rankupfilterpopup_prefab";
inline constexpr const char* EVENT_SMR_FLASH_BATTLE_RARE_REWARD_LIST_POPUP =
    "misc/event/smr/prefabs/flash_battle/eventsmrflashbattlerarerewardlistpopup_prefab";
// Found in the krs history folder next to the history page, not in a popup folder. The file name
// duochancerewardpopup has no krs prefix.
inline constexpr const char* EVENT_KRS_DUO_CHANCE_REWARD_POPUP =
    "misc/event/krs/prefabs/history/duochancerewardpopup_prefab";
// Holds the same text as LayoutUiViewName::EVENT_MES_STORY_ENDING, and the next constant likewise
// repeats its view. Write the namespace in front of these names: with both namespaces opened by
// using directives, the bare name would be ambiguous and would not compile.
inline constexpr const char* EVENT_MES_STORY_ENDING = "misc/event/mes/prefabs/dialog/eventmesstroyend_prefab";
inline constexpr const char* EVENT_MES_LANE_SELECT = "misc/event/mes/prefabs/dialog/eventmesstoryselect_prefab";
inline constexpr const char* EVENT_MES_STORY_SELECT_WARNNING =
    "misc/event/mes/prefabs/dialog/messtoryselectwarnningpopup_prefab";
inline constexpr const char* EVENT_MES_STORY_SELECT_COMPLETE_WARNNING =
    "misc/event/mes/prefabs/dialog/messtoryselectcompletewarnningpopup_prefab";
// The constant does not say so, but this popup belongs to the mes event's dialog folder and is not
// a general voice popup.
inline constexpr const char* CONFIRM_VOICE_GET_STATUS =
    "misc/event/mes/prefabs/dialog/confirmvoicegetstatuspopup_prefab";
inline constexpr const char* MEMBER_SELECT_POPUP = "misc/prefabs/page/member/popup/memberselectpopup_prefab";
// The version with a common choice is a separate layout beside MEMBER_SELECT_POPUP.
// MEMBER_SELECT_CONFIRM_POPUP, by contrast, lies in the common popup folder.
inline constexpr const char* MEMBER_SELECT_WITH_COMMON_POPUP =
    "misc/prefabs/page/member/popup/memberselectwithcommonpopup_prefab";
inline constexpr const char* MEMBER_FILTER_POPUP = "common/prefabs/popup/filterpopup/memberfilterpopup_prefab";
// The three reward popups are common layouts. REWARD_VOICE_LIST_POPUP has its own layout, so a
// change to the general list does not reach the voice list.
inline constexpr const char* REWARD_LIST_POPUP = "common/prefabs/popup/rewardlistpopup_prefab";
inline constexpr const char* REWARD_VOICE_LIST_POPUP = "common/prefabs/popup/rewardvoicelistpopup_prefab";
inline constexpr const char* REWARD_MAX_POPUP = "common/prefabs/popup/rewardmaxpopup_prefab";
inline constexpr const char* NEWS_POPUP = "common/prefabs/popup/news/newspopup_prefab";
inline constexpr const char* NEWS_EXTERNAL_LINK_POPUP = "common/prefabs/popup/news/newsexternallinkpopup_prefab";
inline constexpr const char* CHALLENGE_POPUP = "common/prefabs/popup/challenge/challengepopup_prefab";
inline constexpr const char* OTHER_POPUP = "common/prefabs/popup/otherpopup_prefab";
inline constexpr const char* EMBLEM_NARROW_DOWN_POPUP = "misc/prefabs/page/emblem/popup/emblemnarrowdownpopup_prefab";
inline constexpr const char* JASRAC_POPUP = "common/prefabs/popup/jasracpopup_prefab";
inline constexpr const char* COMMERCE_LAW_POPUP = "common/prefabs/popup/commercelawpopup_prefab";
inline constexpr const char* QUEST_CHAPTER_RELEASE_POPUP =
    "misc/prefabs/page/quest_list/popup/questchapterreleasepopup_prefab";
inline constexpr const char* COSTUME_UNLOCK_CONDITION_POPUP =
    "misc/prefabs/page/costume/popup/costumeunlockconditionpopup_prefab";
// The popup version of LayoutSceneName::EVENT_SMR_FLASH_MEMBER. Both lie in the smr flash folder;
// flash_battle is another folder, with the difficulty page and the rare reward popup.
inline constexpr const char* EVENT_SMR_FLASH_MEMBER_POPUP =
    "misc/event/smr/prefabs/flash/eventsmrflashmemberpopup_prefab";
inline constexpr const char* EVENT_STORY_EVENT_PT_ACQUIRED_POPUP =
    "misc/event/common/prefabs/popup/eventstoryeventptacquiredpopup_prefab";
// Birthday campaign layouts lie under misc/prefabs/page/campaign, with popup and view subfolders.
// The loty popups below lie directly in misc/campaign/loty/prefabs, next to that campaign's page.
inline constexpr const char* CAMPAIGN_BIRTHDAY_REWARD_POPUP =
    "misc/prefabs/page/campaign/birthday/popup/campaignbirthdayrewardpopup_prefab";
inline constexpr const char* CAMPAIGN_LOTY_MEMBER_SELECT_POPUP =
    "misc/campaign/loty/prefabs/campaignlotymemberselectpopup_prefab";
inline constexpr const char* CAMPAIGN_LOTY_CONFIRM_POPUP = "misc/campaign/loty/prefabs/campaignlotyconfirmpopup_prefab";
// The skip confirmation belongs to the quest_detail folder and not to quest_ingame_skip. Events
// use another layout for this, EVENT_BATTLE_SKIP_CONFIRM.
inline constexpr const char* QUEST_SKIP_CONFIRM_POPUP =
    "misc/prefabs/page/quest_detail/popup/questskipconfirmpopup_prefab";
// Stored with the love_member page's popups, although neither the constant nor the file name
// mentions that page.
inline constexpr const char* BATTLE_UNLOCKED_POPUP = "misc/prefabs/page/love_member/popup/battleunlockedpopup_prefab";
inline constexpr const char* EVENT_MES_CHALLENGE_POPUP =
    "misc/event/mes/prefabs/challenge/eventmeschallengepopup_prefab";
} // namespace LayoutPopupName

/// Parts that are placed into pages
namespace LayoutComponentName
{
// Parts made for one page lie in the unit subfolder of its folder. The quest and live decks have
// different parts, questdeckunit and livedeckunit, so a change to how a deck entry looks may be
// needed in both.
inline constexpr const char* QUEST_DECK_UNIT = "misc/prefabs/page/quest_deck/unit/questdeckunit_prefab";
inline constexpr const char* LIVE_DECK_UNIT = "misc/prefabs/page/live/unit/livedeckunit_prefab";
// Comes from the tutorial's view folder, not from a unit folder, although it is listed as a part
// and not as a view.
inline constexpr const char* TUTORIAL_CONTROLLER = "misc/prefabs/page/tutorial/view/tutorialcontroller_prefab";
// Parts used in many places lie in common/prefabs/components/general. A change to one of these
// layouts can show on unrelated pages, unlike a change to a part in a page's unit folder.
inline constexpr const char* ICON_UNIT = "common/prefabs/components/general/iconunit_prefab";
inline constexpr const char* REWARD_TOOLTIP = "common/prefabs/components/general/rewardtooltip_prefab";
inline constexpr const char* ITEM_LIST_UNIT = "common/prefabs/components/general/itemlistunit_prefab";
// The login bonus parts share the loginbonus/unit folder: the plain unit, the pickup unit, the
// list and the reward animation. The view LOGIN_BONUS_VIEW lies one folder up.
inline constexpr const char* LOGIN_BONUS_UNIT = "misc/prefabs/page/loginbonus/unit/loginbonusunit_prefab";
inline constexpr const char* LOGIN_BONUS_PICKUP_UNIT = "misc/prefabs/page/loginbonus/unit/loginbonuspickupunit_prefab";
inline constexpr const char* LOGIN_BONUS_LIST = "misc/prefabs/page/loginbonus/unit/loginbonuslist_prefab";
inline constexpr const char* LOGIN_BONUS_REWARD_ANIME =
    "misc/prefabs/page/loginbonus/unit/loginbonusrewardanime_prefab";
inline constexpr const char* ITEM_GACHA_ANI = "misc/prefabs/page/gacha/unit/itemgachaani_prefab";
// The quest detail page has separate parts for enemies and rewards. ENEMY_INFO_TOOLTIP is yet
// another layout and lies with the general components.
inline constexpr const char* QUEST_DETAIL_ENEMY_UNIT =
    "misc/prefabs/page/quest_detail/unit/questdetailenemyunit_prefab";
inline constexpr const char* QUEST_DETAIL_REWARD_UNIT =
    "misc/prefabs/page/quest_detail/unit/questdetailrewardunit_prefab";
inline constexpr const char* AFTER_SCHOOL_TOOLTIP = "common/prefabs/components/general/afterschooltooltip_prefab";
inline constexpr const char* SKIP_BONUS_ITEM_UNIT = "common/prefabs/components/general/skipbonusitemunit_prefab";
// The version with an image is a separate layout, not an option of this one, so text changes have
// to be made in both.
inline constexpr const char* INFO_TOOLTIP = "common/prefabs/components/general/infotooltip_prefab";
inline constexpr const char* INFO_TOOLTIP_WITH_IMAGE = "common/prefabs/components/general/infotooltipwithimage_prefab";
inline constexpr const char* MEMBER_ICON_UNIT = "common/prefabs/components/general/membericonunit_prefab";
// The part for a full-screen card. LayoutUiViewName::FULL_SCREEN_CARD_VIEW is the view, with a
// path under common/prefabs/views.
inline constexpr const char* FULL_SCREEN_CARD_UNIT = "common/prefabs/components/general/fullscreencardunit_prefab";
inline constexpr const char* POP_TOOLTIP = "common/prefabs/components/general/poptooltip_prefab";
// Written popbartooltip in the path. The popbar for the level limit result is a different
// component in the same general folder and is listed with the popups.
inline constexpr const char* POP_BAR_TOOLTIP = "common/prefabs/components/general/popbartooltip_prefab";
inline constexpr const char* COSTUME_TOOLTIP = "common/prefabs/components/general/costumetooltip_prefab";
inline constexpr const char* ENEMY_INFO_TOOLTIP = "common/prefabs/components/general/enemyinfotooltip_prefab";
inline constexpr const char* TIPS_TOOLTIP = "common/prefabs/components/general/tipstooltip_prefab";
// The banner, landing page and event banner layouts all belong to the mypage unit folder.
// MYPAGE_LANDINGPAGE_LAYOUT is a part and must not be confused with the page LANDINGPAGE.
inline constexpr const char* MYPAGE_BANNER_LAYOUT = "misc/prefabs/page/mypage/unit/mypagebannerlayout_prefab";
inline constexpr const char* MYPAGE_LANDINGPAGE_LAYOUT = "misc/prefabs/page/mypage/unit/mypagelandingpagelayout_prefab";
inline constexpr const char* EVENT_BANNER_LAYOUT = "misc/prefabs/page/mypage/unit/eventbannerlayout_prefab";
inline constexpr const char* SKIP_TICKET_DECK_UNIT = "misc/prefabs/page/quest_deck/unit/skipticketdeckunit_prefab";
inline constexpr const char* MEMBER_SKILL_CELL = "common/prefabs/components/general/memberskillcell_prefab";
// The plain and the SD costume cell are two layouts, told apart by "sd" in the file name:
// costumepopupcell and costumesdpopupcell. Both are general components, not files of the costume
// folder.
inline constexpr const char* COSTUME_POPUP_CELL = "common/prefabs/components/general/costumepopupcell_prefab";
inline constexpr const char* COSTUME_SD_POPUP_CELL = "common/prefabs/components/general/costumesdpopupcell_prefab";
inline constexpr const char* COSTUME_MEMBER_TAB_CELL = "common/prefabs/components/general/costumemembertabcell_prefab";
inline constexpr const char* LIVE_SKILL_CELL = "common/prefabs/components/general/liveskillcell_prefab";
inline constexpr const char* POTENTIAL_BOARD = "misc/prefabs/page/potential_board/unit/potentialboard_prefab";
// The two clocks are parts by use, but they are stored under misc/animations. The special date's
// clock has "rainbow" in its folder and file name, so the constant's words do not lead to it.
inline constexpr const char* EVENT_KRS_NORMAL_CLOCK =
    "misc/animations/event/krs/spacetimedate_normal/spacetimedate_normalclock_prefab";
inline constexpr const char* EVENT_KRS_SPECIAL_DATE_CLOCK =
    "misc/animations/event/krs/spacetimedate_rainbow/spacetimedate_rainbowclock_prefab";
} // namespace LayoutComponentName

/// Animations
namespace LayoutAnimationName
{
namespace Communication
{
// The two communication animations lie under quest_ingame, deep in its ui folder, and end in
// _anim_prefab. The nested namespace has to be named as well:
// LayoutAnimationName::Communication::TENSION_ANIM.
inline constexpr const char* TENSION_ANIM =
    "misc/prefabs/page/quest_ingame/ui/animation/communication/tension_anim_prefab";
inline constexpr const char* WARINESS_ANIM =
    "misc/prefabs/page/quest_ingame/ui/animation/communication/wariness_anim_prefab";
} // namespace Communication

namespace BoxGacha
{
// A pattern, not a finished path: {0} stands for one folder name and must be replaced first. With
// a folder called "sample" the result is
// misc/animations/event/boxgacha/top/sample/boxgacha_bg_prefab. Passed on unchanged, the braces
// would remain in the path.
inline constexpr const char* BOXGACHA_BG = "misc/animations/event/boxgacha/top/{0}/boxgacha_bg_prefab";
} // namespace BoxGacha
} // namespace LayoutAnimationName
} // namespace YarboLayoutPathConfig
