/*
 * Gives each game constant a typed getter over one master table. A getter passes a fixed id or
 * name to one of the private readers, and the reader it calls decides the type and what happens
 * when the row is missing. Nothing is kept between calls, so the master data must be available
 * whenever a getter is used.
 */
#pragma once

#include <string>

/// The constants, each read anew from the table. Most have a fixed id, whatever the table calls them; a few have a
/// fixed name. A missing number throws a std::runtime_error, as does a whole one that cannot be read; else it is 0, and
/// a missing text is empty.
class Constant
{
public:
    // The number alone selects the row. Renaming a getter changes nothing in what is read, but
    // another number silently reads another constant.
    static int BEGINNER_DAY() { return Int(1); }
    // DateUtil adds this and the next one to midnight as hours to find when a game day begins, so
    // they must be hours of the day.
    static int DATE_SWITCH_HOUR_0000() { return Int(2); }
    static int DATE_SWITCH_HOUR_0500() { return Int(3); }
    static int TALK_MEMBER_MESSAGE_MAX_WAIT_TIME() { return Int(4); }
    static int DATA_TRANSTER_RESET_PASSWORD_TIME_LIMIT() { return Int(5); }
    static int CARD_NEW_INFO_LIMIT_TIME() { return Int(6); }
    // The text must match the name in the table exactly. The ids used here skip 7, as they skip
    // 28, 32, 41, 47 and 53, where other named constants stand.
    static int DEFAULT_CONCIERGE_MYPAGE_MEMBER_DATA() { return Int("DEFAULT_CONCIERGE_MYPAGE_MEMBER_DATA"); }
    // Int throws on a number that cannot be read, but Float gives 0, which for a volume means a
    // switch that is off.
    static float DEFAULT_BG_VOLUME() { return Float(8); }
    static float DEFAULT_SE_VOLUME() { return Float(9); }
    static float DEFAULT_VOICE_VOLUME() { return Float(10); }
    static float DEFAULT_MOVIE_VOLUME() { return Float(11); }
    static int HISTORY_CURRENCY_COUNT_PER_REQUEST() { return Int(12); }
    static int USER_AGE_GROUP_1() { return Int(13); }
    static int USER_AGE_GROUP_2() { return Int(14); }
    // A missing row gives an empty text and no exception, so a caller that needs the value must
    // check for it.
    static std::string APPLE_STORE_URL() { return Text(15); }
    static std::string GOOGLE_PLAY_URL() { return Text(16); }
    static int DOWNLOAD_CONNECTION_TIME_OUT() { return Int(17); }
    static float DOWNLOAD_PROCESSOR_RATE_IOS() { return Float(18); }
    static float DOWNLOAD_PROCESSOR_RATE_ANDROID() { return Float(19); }
    static int SERVER_ERROR_CODE_UNKNOWN() { return Int(20); }
    static int FUNCTION_MAINTENANCE() { return Int(21); }
    static int MAINTENANCE() { return Int(22); }
    // A day of the week that DateUtil compares with DayOfWeek, so it must count from 0 for Sunday
    // to 6 for Saturday.
    static int DATE_SWITCH_WEEKLY_TYPE_01() { return Int(23); }
    static int DOWNLOAD_WRITE_QUEUE_COUNT() { return Int(24); }
    static int USER_STAMINA_LIMIT() { return Int(25); }
    static int USER_BP_LIMIT() { return Int(26); }
    static int PRESENT_LOAD_LIMIT() { return Int(27); }
    static int DECK_MAX_COUNT() { return Int("DECK_MAX_COUNT"); }
    static int DECK_SLOT_MAX_COUNT() { return Int(29); }
    static std::string DECK_DEFAULT_NAME() { return Text(30); }
    static int DECKNAME_MAX_LENGTH() { return Int(31); }
    static int USER_ACCESSORY_LIMIT() { return Int("USER_ACCESSORY_LIMIT"); }
    static int BATTLE_SUPPORT_POINT() { return Int(33); }
    static int EQUIP_ACCESSORY_MAX_COUNT() { return Int(34); }
    static int CARD_ACTIVESKILL_MAX_COUNT() { return Int(35); }
    static int PROFILE_CARDS_MAX_COUNT() { return Int(36); }
    static int FIRSTNAME_MAX_LENGTH() { return Int(37); }
    static int LASTNAME_MAX_LENGTH() { return Int(38); }
    static int NICKNAME_MAX_LENGTH() { return Int(39); }
    static int INTRODUCTION_MAX_LENGTH() { return Int(40); }
    static int TUTORIAL_COMPLETE_FLAG() { return Int("TUTORIAL_COMPLETE_FLAG"); }
    static std::string ATTRIBUTION_TOKEN_PURCHASE() { return Text(42); }
    static std::string ATTRIBUTION_TOKEN_TUTORIAL_CLEAR() { return Text(43); }
    static std::string ATTRIBUTION_USER_REGISTRATION() { return Text(44); }
    static int SHOP_PRODUCT_BEGINNER_DAY_LIMIT() { return Int(45); }
    // Not the same row as the whole number of similar name above, which has id 4.
    static float SNS_TALK_MEMBER_MESSAGE_MAX_WAIT_TIME() { return Float(46); }
    static int ACCESSORY_MAX_COUNT() { return Int("ACCESSORY_MAX_COUNT"); }
    static int SUPPORT_MAX_COUNT() { return Int(48); }
    static int RELEASE_FEATURE_PRAGMA() { return Int(49); }
    static int RELEASE_FEATURE_MATERIAL() { return Int(50); }
    static int DEFAULT_ITEM_CARD_LEVEL_UP() { return Int(51); }
    static int SHOP_EXCHANGE_SSR_CARD_ID() { return Int(52); }
    static int TUTORIAL_COMMON_MEMBER_ID() { return Int("TUTORIAL_COMMON_MEMBER_ID"); }
    static std::string DEFAULT_COLLECTION_STANDING_PICTURE() { return Text(54); }
    static int GACHA_TICKET_ONE_DISPLAY_ID() { return Int(55); }
    static int GACHA_TICKET_TEN_DISPLAY_ID() { return Int(56); }
    static int EVENT_LOGIN_BONUS_REASON_ID() { return Int(57); }
    static int API_REQUEST_TIMEOUT() { return Int(58); }
    // Comes as text, unlike the rates above, so a caller that calculates with it must convert it.
    static std::string EVENT_BONUS_MAX_RATE() { return Text(59); }
    static int STORE_RATING_USER_LEVEL() { return Int("STORE_RATING_USER_LEVEL"); }
    static int STORE_RATING_REDISPLAY_DAY() { return Int("STORE_RATING_REDISPLAY_DAY"); }
    static int TUTORIAL_STORY_NUM() { return Int("TUTORIAL_STORY_NUM"); }

private:
    // A number as argument picks this reader, a quoted name the next one.
    static int Int(int id);
    static int Int(const char* name);
    static float Float(int id);
    static std::string Text(int id);
};
