#include "world/server/shared/Articles.h"

#include "engine/base/Json.h"

namespace server
{

namespace
{

enum Category
{
    Gacha = 0,
    Update = 3,
    News = 4,
    Important = 5,
    Trouble = 7,
};

constexpr const char* opening = "2026-06-01 00:00:00";
constexpr const char* never = "2099-12-31 23:59:59";

struct Document : Record
{
    std::vector<InformationModel> informationList;
    FIELDS(Record, informationList)
};

} // namespace

std::vector<InformationModel> Articles()
{
    std::vector<InformationModel> articles = {
        {.miscInformationId = "welcome",
         .title = "「ゆうぐれ便り」へようこそ",
         .content = "終点でバスを降りて、坂の上の屋上へ。**6人**が、お茶をいれて待っています。\n"
                    "#image news/members\n"
                    "## まずは恋のつづきから\n"
                    "気持ちが届くと、彼との物語の続きが開きます。カードを育てるほど、言葉は届きやすくなります。\n"
                    "#card 10131_0\n"
                    "__カードをタップすると、くわしい能力を見られます。__\n"
                    "## ご感想をお待ちしています\n"
                    "#link_button アンケートに答える,https://example.com/survey?player={{playerId}}\n"
                    "#link_text あそびかたを読む,https://example.com/guide",
         .category = Important,
         .priority = 100},
        {.miscInformationId = "gacha-1002",
         .title = "「星あかりのステップアップ」開催",
         .content = "引くたびにお得になる、**3回まで**のガチャです。\n"
                    "## 開催期間\n"
                    "6月14日 23:59まで\n"
                    "__提供割合は、ガチャの画面でご確認ください。__",
         .sBannerImage = "gacha/s/1002",
         .mBannerImage = "gacha/m/gacha-1002",
         .category = Gacha,
         .priority = 50,
         .endAt = "2026-06-14 23:59:59"},
        {.miscInformationId = "login-bonus",
         .title = "明日も来る理由が、6つあります",
         .content = "1日に1回、マイページで**ログインボーナス**を受け取れます。\n"
                    "はじめの7日間は、ひとりずつ順番に届けにきます。最後の日は、くじ引きだそうです。\n"
                    "## 雨の日めくり\n"
                    "6月7日から七夕まで、6人がマイページで、それぞれの小さな話を続けます。1日に、ひとことずつ。\n"
                    "## 時間で変わるひとこと\n"
                    "朝、昼、夜で、彼の言葉と景色が変わります。彼をタップすると、マイページに来るメンバーを選べます。",
         .category = News},
        {.miscInformationId = "light-movies",
         .title = "動きを軽くする設定を追加しました",
         .content = "電池や通信量が気になるときは、メンバーを静止画で表示できます。\n"
                    "メニューの「その他」から**設定**を開いてお選びください。",
         .category = Update},
        {.miscInformationId = "trouble-voice",
         .title = "【解消済み】ボイスが途切れることがある不具合",
         .content = "通信が不安定なとき、ボイスが途中で止まることがありました。現在は解消しています。\n"
                    "ご迷惑をおかけし、申し訳ございませんでした。",
         .category = Trouble},
        {.miscInformationId = "transfer",
         .title = "機種変更の前に、データ引き継ぎの準備を",
         .content = "端末をなくしたり替えたりしても、彼との思い出を続けられます。\n"
                    "メニューの「その他」にある**データ引き継ぎ**から、準備をお願いします。",
         .category = Important},
    };
    for (InformationModel& article : articles)
    {
        article.displayAt = article.startAt = opening;
        if (article.endAt.empty())
            article.endAt = never;
    }
    return articles;
}

std::string StaticNewsDocument()
{
    return WriteJson(Document{.informationList = Articles()});
}

} // namespace server
