/*
 * Gives the game's modules one set of int-based enumerations and a stateless helper that turns
 * four of them into words. The enumerators have explicit numbers, so inserting one does not shift
 * the others. Do not assume that a range is dense or starts at zero: GachaConsumeType begins at -1
 * and jumps from 1 to 4, and ButtonSeList ends with 999. Zero has no common meaning either: it is
 * NONE in QuestStatus but BLUR in ImageFilterType. Similar types may run in opposite directions,
 * as S is 0 in MemberSizeType and 2 in MemberHeightType.
 */
#pragma once

#include "engine/base/Record.h"

/// The enumerations that the whole game shares. Their numbers stand in requests, tables and local records.

NAMED_ENUM(PopupSizeType, int, SIZE_LL = 0, SIZE_L = 1, SIZE_M = 2, SIZE_S = 3)
NAMED_ENUM(ChangeSceneMode, int, LAYOUT_SCENE = 1, SCENE = 2)
NAMED_ENUM(ViewCallBackStatus, int, SUCCESS_CLOSE = 0, ERROR_CLOSE = 1)
NAMED_ENUM(LayoutSceneTransitionType, int, NONE = 0, TYPE_SIMPLE = 1, TYPE_ANIMATION = 2)
NAMED_ENUM(SceneSafeAreaType, int, ALL_ZERO = 0, LEFT = 1, LEFT_RIGHT = 2, LEFT_RIGHT_BOTTOM = 3, BOTTOM = 4, RIGHT = 5,
           TOP = 6, TOP_BOTTOM = 7)
NAMED_ENUM(ViewOpenType, int, NONE = 0, FADE = 1, SCALE = 2, SCALE_BACK_FADE = 3, SCALE_VERTICAL = 4)
NAMED_ENUM(ServerErrorType, int, POPUP_CLOSE_ONLY = 1, POPUP_GO_MYPAGE = 2, POPUP_GO_TITLE = 3, POPUP_GO_STORE = 4,
           POPUP_SESSION_ERROR = 5, POPUP_IGNORE = 6, POPUP_MAINTENANCE = 7, POPUP_RESOURCE_UPDATE = 8,
           POPUP_GO_EVENT_TOP = 9)
NAMED_ENUM(MypageNotificationType, int, POPUP = 0, MOVIE = 1, STORY = 2)
NAMED_ENUM(MypageNotificationActionType, int, EVENT = 0, GACHA = 1, CAMPAIGN = 2, CURRENCYSHOP = 3, ITEMSHOP = 4,
           NEWS = 5)
NAMED_ENUM(ShopType, int, ITEM_SHOP = 1, EXCHANGE = 2, PRODUCT = 3, EVENT = 4)
NAMED_ENUM(CardSizeType, int, S = 0, M = 1, L = 2)
NAMED_ENUM(CardSortType, int, NONE = 0, GET = 1, RARITY = 2, MEMBER = 3, ATTRIBUTE = 4, LEVEL = 5, RANK = 6, TOTAL = 7,
           HP = 8, ATTACK = 9, DEFENSE = 10, SKILL = 11, CREATE_AT = 12, NUM = 13)
NAMED_ENUM(CardRarity, int, R = 1, SR = 2, SSR = 3)
NAMED_ENUM(CardSelectType, int, SELECT = 0, CLOSE = 1, REMOVE = 2)
NAMED_ENUM(DisplayStatusType, int, USER = 0, USER_INGAME = 1, OTHER = 2, MIN_STATUS = 3, MAX_STATUS = 4)
NAMED_ENUM(AttributeType, int, Love = 1, Intelligent = 2, Casual = 3, Happy = 4, Mysterious = 5, Free = 6)
NAMED_ENUM(AccessoryRarity, int, R = 1, SR = 2, SSR = 3)
NAMED_ENUM(AccessoryEquipmentStatus, int, NotEquipped = 0, Equipped = 1)
NAMED_ENUM(AccessorySortType, int, Rarity = 0, Level = 1, Get = 2, Hp = 3, Attack = 4, Defense = 5)
NAMED_ENUM(CardSkillType, int, ACTIVE_SKILL = 0, PASSIVE_SKILL = 1)
NAMED_ENUM(QuestStatus, int, NONE = 0, PLAYING = 1)
NAMED_ENUM(QuestDifficulty, int, NORMAL = 1, HARD = 2, VERY_HARD = 3)
NAMED_ENUM(QuestClearRank, int, FAILED = 0, GOOD = 1, GREAT = 2)
NAMED_ENUM(LiveType, int, STORY = 1, MAIN = 2, DAILY = 3, EVENT_STORY_LIVE = 4, EVENT_STORY_ENCORE = 5)
NAMED_ENUM(MissionType, int, Turn = 1, Formation = 2, Survival1 = 3, Survival2 = 4, Support = 5, Attribute = 6,
           Damage = 7, Clear = 8)
NAMED_ENUM(LiveScoreRank, int, NONE = 0, F = 1, B = 2, A = 3, S = 4)
NAMED_ENUM(JacketSizeType, int, L = 0, S = 1)
NAMED_ENUM(ShopLiveType, int, Reset = 0)
NAMED_ENUM(RoomGiftJudgeType, int, BAD = 1, NORMAL = 2, GOOD = 3, CORRECT = 4)
NAMED_ENUM(RoomMissionType, int, ITEM_PRESENT = 1, MEMBER_RANKS = 2, READ_STORY = 3)
NAMED_ENUM(RoomResumeItemType, int, FAVORITE = 0, DISLIKE = 1, CHARM_POINT = 2, HOBBIES_SKILLS = 3, CAFE_WORK = 4,
           POSITION = 5, LIFE_AT_HOME = 6, SECRET_1 = 7, SECRET_2 = 8, SECRET_3 = 9, SECRET_4 = 10)
NAMED_ENUM(RoomResumeConditionType, int, MAIN_STORY = 1, MEMBER_STORY = 2, ROOM_STORY = 3, RANK = 4, OTHER_RANK = 5,
           PREPARING = 99)
NAMED_ENUM(GachaConsumeType, int, NONE = -1, FREE = 0, CURRENCY = 1, ITEM = 4, TICKET = 5)
NAMED_ENUM(GachaButtonType, int, NONE = 0, SINGLE_PAID = 1, MULTI_PAID = 2, SINGLE_FREE = 3, MULTI_FREE = 4,
           TICKET_ONLY = 5, MAX = 6)
NAMED_ENUM(GachaBGType, int, BASIC = 0, MOVIE = 1)
NAMED_ENUM(GachaTicketType, int, NONE = 0, COMMON_TICKET = 1, PREMIUM_TICKET = 2, SELECT_TICKET = 3)
NAMED_ENUM(StoryType, int, LOVE = 1, EVENT = 2, KARESHI = 3)
NAMED_ENUM(MessageSpeedType, int, SLOW = 0, NORMAL = 1, FAST = 2, ALL = 3)
NAMED_ENUM(LoveStoryType, int, Normal = 1, Branch = 2)
NAMED_ENUM(LoveStoryState, int, Story = 0, KeyTalk = 1, TurningPoint = 2, ComingSoon = 3, Completed = 4)
NAMED_ENUM(BattleStageType, int, Normal = 0, Branch = 1, Material = 2, Event = 3)
NAMED_ENUM(KrsEventStageType, int, Quest = 1, Date = 2, SpecialDate = 3)
NAMED_ENUM(SmrEventStageType, int, Quest = 1, FlashBattle = 2)
NAMED_ENUM(AlbumContentType, int, PHOTO = 0, MOVIE = 1, VOICE = 2)
NAMED_ENUM(AlbumSortType, int, ASCENDING = 1, DECREASING = 2)
NAMED_ENUM(MedalRouteSubType, int, GACHA = 1, EVENT = 2, CAMPAIGN = 3)
NAMED_ENUM(StaminaType, int, STAMINA = 1, BP = 2)
NAMED_ENUM(MemberSizeType, int, S = 0, M = 1, L = 2)
NAMED_ENUM(MemberLType, int, STUDENT = 1, ADULT = 2)
NAMED_ENUM(MemberHeightType, int, L = 0, M = 1, S = 2)
NAMED_ENUM(ButtonSeList, int, MAIN = 0, SE_BUTTON_POSITIVE = 1, SE_BUTTON_NEGATIVE = 2, CUSTOM = 3,
           SE_BUTTON_DISABLE = 4, NONE = 999)
NAMED_ENUM(ButtonAnimationList, int, NONE = 0, SCALE = 1, IMAGE = 2)
NAMED_ENUM(NotificationType, int, STAMINA_RECOVER = 1, NOT_RECEIVED_NIGHT = 2)
NAMED_ENUM(SnsTalkStatus, int, START = 1, TALKING = 2, END = 3, REPLAY = 4)
NAMED_ENUM(DataTransferSocialType, int, NONE = 0, EMAIL = 1)
NAMED_ENUM(DateSwitchHourType, int, TYPE_01 = 0, TYPE_02 = 1)
NAMED_ENUM(ImageFilterType, int, BLUR = 0, NONE = 1)
NAMED_ENUM(ImageFilterColorType, int, WHITE = 0, BLACK = 1)
NAMED_ENUM(OrderBy, int, ASC = 0, DESC = 1)
NAMED_ENUM(MemberLevelType, int, MEMBER_RELATION_LEVEL = 1, MEMBER_LEVEL = 2)
NAMED_ENUM(PresentSortType, int, NEW = 1, OLD = 2)
NAMED_ENUM(BannerSize, int, S = 0, M = 1, SNS = 2)
NAMED_ENUM(ChallengeType, int, DAILY = 1, BEGINNER = 2, COMMON = 3, CAMPAIGN = 4, EVENT_DAILY = 5, EVENT_COMMON = 6,
           LIMITED = 7)
NAMED_ENUM(BannerType, int, PRODUCT_SHOP = 1, GACHA = 2, EVENT_PARTS = 3, EVENT_TOP = 4, LOGIN_BONUS = 5, INFO = 6,
           NEWS = 7, CHALLENGE = 8, ITEM_SHOP = 9)
NAMED_ENUM(EventUserStatus, int, STATUS_ID_DEFAULT = 0, STATUS_ID_START = 1, STATUS_ID_END = 2)
NAMED_ENUM(UserMemberExtKey, int, COSTUME = 1)
NAMED_ENUM(SupportTab, int, NONE = 0, NORMAL = 1, BRANCH_BATTLE = 2)
NAMED_ENUM(EventKrsHalf, int, FIRST_HALF = 0, SECOND_HALF = 1)
NAMED_ENUM(MesStoryResultType, int, Bad = 0, Good = 1, VeryGood = 2)
NAMED_ENUM(MesChapterCompleteType, int, ChapterComplete = 0, AllChapterComplete = 1)

/// The words by which requests and profile data name some of them; empty for a value without one.
struct YarboEnumExtend
{
    // Folds seven types into four capitalised words: DAILY (1) and EVENT_DAILY (5) both give
    // "Daily", and COMMON (3), CAMPAIGN (4) and EVENT_COMMON (6) all give "Common". Code that must
    // tell an event challenge from an ordinary one has to keep the enum value, since the word has
    // lost that difference. A number outside 1 to 7, such as 0, gives an empty view.
    static std::string_view GetTypeNameForApi(ChallengeType type);
    // The eleven items have eleven different camel-case words, so here a word does identify its
    // item. The digit in a secret's word is not the enum number: SECRET_1 is 7 and gives
    // "secret1". A new item needs a row in the table as well as an enumerator, or its column name
    // is empty.
    static std::string_view GetProfileItemColumnName(RoomResumeItemType type);
    // The words are lower case, unlike those for challenges. A zero-initialised type is POPUP and
    // therefore gives "popup", so an unset value cannot be recognised by an empty result; 3 and
    // above can.
    static std::string_view GetMypageNotificationTypeName(MypageNotificationType type);
    // NEWS (5) has no word and gives the same empty view as an unknown number such as 6, so an
    // empty result does not prove that the value is invalid. The shop words have no separator:
    // ITEMSHOP (4) gives "itemshop".
    static std::string_view GetMypageNotificationActionTypeName(MypageNotificationActionType type);
};
