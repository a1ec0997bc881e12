#pragma once

#include <string>

/// The constants by name, each read anew from the table. A missing number or one that cannot be read throws a
/// std::runtime_error; a missing text is empty.
class Constant
{
public:
    static int BEGINNER_DAY() { return Int("BEGINNER_DAY"); }
    static int DATE_SWITCH_HOUR_0000() { return Int("DATE_SWITCH_HOUR_0000"); }
    static int DATE_SWITCH_HOUR_0500() { return Int("DATE_SWITCH_HOUR_0500"); }
    static int TALK_MEMBER_MESSAGE_MAX_WAIT_TIME() { return Int("TALK_MEMBER_MESSAGE_MAX_WAIT_TIME"); }
    static int DATA_TRANSTER_RESET_PASSWORD_TIME_LIMIT() { return Int("DATA_TRANSTER_RESET_PASSWORD_TIME_LIMIT"); }
    static int CARD_NEW_INFO_LIMIT_TIME() { return Int("CARD_NEW_INFO_LIMIT_TIME"); }
    static int DEFAULT_CONCIERGE_MYPAGE_MEMBER_DATA() { return Int("DEFAULT_CONCIERGE_MYPAGE_MEMBER_DATA"); }
    static float DEFAULT_BG_VOLUME() { return Float("DEFAULT_BG_VOLUME"); }
    static float DEFAULT_SE_VOLUME() { return Float("DEFAULT_SE_VOLUME"); }
    static float DEFAULT_VOICE_VOLUME() { return Float("DEFAULT_VOICE_VOLUME"); }
    static float DEFAULT_MOVIE_VOLUME() { return Float("DEFAULT_MOVIE_VOLUME"); }
    static int HISTORY_CURRENCY_COUNT_PER_REQUEST() { return Int("HISTORY_CURRENCY_COUNT_PER_REQUEST"); }
    static int USER_AGE_GROUP_1() { return Int("USER_AGE_GROUP_1"); }
    static int USER_AGE_GROUP_2() { return Int("USER_AGE_GROUP_2"); }
    static std::string APPLE_STORE_URL() { return Text("APPLE_STORE_URL"); }
    static std::string GOOGLE_PLAY_URL() { return Text("GOOGLE_PLAY_URL"); }
    static int DOWNLOAD_CONNECTION_TIME_OUT() { return Int("DOWNLOAD_CONNECTION_TIME_OUT"); }
    static float DOWNLOAD_PROCESSOR_RATE_IOS() { return Float("DOWNLOAD_PROCESSOR_RATE_IOS"); }
    static float DOWNLOAD_PROCESSOR_RATE_ANDROID() { return Float("DOWNLOAD_PROCESSOR_RATE_ANDROID"); }
    static int SERVER_ERROR_CODE_UNKNOWN() { return Int("SERVER_ERROR_CODE_UNKNOWN"); }
    static int FUNCTION_MAINTENANCE() { return Int("FUNCTION_MAINTENANCE"); }
    static int MAINTENANCE() { return Int("MAINTENANCE"); }
    static int DATE_SWITCH_WEEKLY_TYPE_01() { return Int("DATE_SWITCH_WEEKLY_TYPE_01"); }
    static int DOWNLOAD_WRITE_QUEUE_COUNT() { return Int("DOWNLOAD_WRITE_QUEUE_COUNT"); }
    static int USER_STAMINA_LIMIT() { return Int("USER_STAMINA_LIMIT"); }
    static int USER_BP_LIMIT() { return Int("USER_BP_LIMIT"); }
    static int PRESENT_LOAD_LIMIT() { return Int("PRESENT_LOAD_LIMIT"); }
    static int DECK_MAX_COUNT() { return Int("DECK_MAX_COUNT"); }
    static int DECK_SLOT_MAX_COUNT() { return Int("DECK_SLOT_MAX_COUNT"); }
    static std::string DECK_DEFAULT_NAME() { return Text("DECK_DEFAULT_NAME"); }
    static int DECKNAME_MAX_LENGTH() { return Int("DECKNAME_MAX_LENGTH"); }
    static int USER_ACCESSORY_LIMIT() { return Int("USER_ACCESSORY_LIMIT"); }
    static int BATTLE_SUPPORT_POINT() { return Int("BATTLE_SUPPORT_POINT"); }
    static int EQUIP_ACCESSORY_MAX_COUNT() { return Int("EQUIP_ACCESSORY_MAX_COUNT"); }
    static int CARD_ACTIVESKILL_MAX_COUNT() { return Int("CARD_ACTIVESKILL_MAX_COUNT"); }
    static int PROFILE_CARDS_MAX_COUNT() { return Int("PROFILE_CARDS_MAX_COUNT"); }
    static int FIRSTNAME_MAX_LENGTH() { return Int("FIRSTNAME_MAX_LENGTH"); }
    static int LASTNAME_MAX_LENGTH() { return Int("LASTNAME_MAX_LENGTH"); }
    static int NICKNAME_MAX_LENGTH() { return Int("NICKNAME_MAX_LENGTH"); }
    static int INTRODUCTION_MAX_LENGTH() { return Int("INTRODUCTION_MAX_LENGTH"); }
    static int TUTORIAL_COMPLETE_FLAG() { return Int("TUTORIAL_COMPLETE_FLAG"); }
    static std::string ATTRIBUTION_TOKEN_PURCHASE() { return Text("ATTRIBUTION_TOKEN_PURCHASE"); }
    static std::string ATTRIBUTION_TOKEN_TUTORIAL_CLEAR() { return Text("ATTRIBUTION_TOKEN_TUTORIAL_CLEAR"); }
    static std::string ATTRIBUTION_USER_REGISTRATION() { return Text("ATTRIBUTION_USER_REGISTRATION"); }
    static int SHOP_PRODUCT_BEGINNER_DAY_LIMIT() { return Int("SHOP_PRODUCT_BEGINNER_DAY_LIMIT"); }
    static float SNS_TALK_MEMBER_MESSAGE_MAX_WAIT_TIME() { return Float("SNS_TALK_MEMBER_MESSAGE_MAX_WAIT_TIME"); }
    static int ACCESSORY_MAX_COUNT() { return Int("ACCESSORY_MAX_COUNT"); }
    static int SUPPORT_MAX_COUNT() { return Int("SUPPORT_MAX_COUNT"); }
    static int RELEASE_FEATURE_PRAGMA() { return Int("RELEASE_FEATURE_PRAGMA"); }
    static int RELEASE_FEATURE_MATERIAL() { return Int("RELEASE_FEATURE_MATERIAL"); }
    static int DEFAULT_ITEM_CARD_LEVEL_UP() { return Int("DEFAULT_ITEM_CARD_LEVEL_UP"); }
    static int SHOP_EXCHANGE_SSR_CARD_ID() { return Int("SHOP_EXCHANGE_SSR_CARD_ID"); }
    static int TUTORIAL_COMMON_MEMBER_ID() { return Int("TUTORIAL_COMMON_MEMBER_ID"); }
    static std::string DEFAULT_COLLECTION_STANDING_PICTURE() { return Text("DEFAULT_COLLECTION_STANDING_PICTURE"); }
    static int GACHA_TICKET_ONE_DISPLAY_ID() { return Int("GACHA_TICKET_ONE_DISPLAY_ID"); }
    static int GACHA_TICKET_TEN_DISPLAY_ID() { return Int("GACHA_TICKET_TEN_DISPLAY_ID"); }
    static int EVENT_LOGIN_BONUS_REASON_ID() { return Int("EVENT_LOGIN_BONUS_REASON_ID"); }
    static int API_REQUEST_TIMEOUT() { return Int("API_REQUEST_TIMEOUT"); }
    static std::string EVENT_BONUS_MAX_RATE() { return Text("EVENT_BONUS_MAX_RATE"); }
    static int STORE_RATING_USER_LEVEL() { return Int("STORE_RATING_USER_LEVEL"); }
    static int STORE_RATING_REDISPLAY_DAY() { return Int("STORE_RATING_REDISPLAY_DAY"); }
    static int TUTORIAL_STORY_NUM() { return Int("TUTORIAL_STORY_NUM"); }

private:
    static int Int(const char* name);
    static float Float(const char* name);
    static std::string Text(const char* name);
};
