#include "world/server/shared/Articles.h"

#include "engine/base/Json.h"

namespace server
{

namespace
{

enum Category
{
    Gacha = 0,
    Event = 1,
    Campaign = 2,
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

        // What the calendar brings: halves, last days and results
        {.miscInformationId = "901-half",
         .title = "「星あかりの約束」後半、運命の選択",
         .content =
             "今日から後半です。最後まで一緒に過ごす人を、**1人だけ**選んでください。\n"
             "## 選ぶ前に\n"
             "選んだ人は、あとから変えられません。前半にその人と集めたポイントは、そのまま残ります。\n"
             "## 後半のねらいめ\n"
             "スペシャルデートは、いちばん多くポイントをもらえます。チケットをためて、30分を大切に使いましょう。",
         .sBannerImage = "event/s/901",
         .mBannerImage = "event/m/901",
         .category = Event,
         .priority = 60,
         .startAt = "2026-06-05 00:00:00",
         .endAt = "2026-06-06 22:59:59"},
        {.miscInformationId = "901-last",
         .title = "「星あかりの約束」は今夜22:59まで",
         .content = "丘の灯籠に火が入るのも、今夜が最後です。10位までに入ると、彼があなたの**彼氏**になります。\n"
                    "## 明日\n"
                    "結果発表は6月7日の15:00です。会いに行って、気持ちを伝えてください。",
         .sBannerImage = "event/s/901",
         .mBannerImage = "event/m/901",
         .category = Event,
         .priority = 60,
         .startAt = "2026-06-06 05:00:00",
         .endAt = "2026-06-06 22:59:59"},
        {.miscInformationId = "901-result",
         .title = "「星あかりの約束」結果発表",
         .content = "順位が決まりました。イベントのページで、彼が待っています。\n"
                    "__結果は6月14日まで見られます。受け取りを忘れずに。__",
         .sBannerImage = "event/s/901",
         .mBannerImage = "event/m/901",
         .category = Event,
         .priority = 60,
         .startAt = "2026-06-07 15:00:00",
         .endAt = "2026-06-14 23:59:59"},
        {.miscInformationId = "lottery-last",
         .title = "「ゆうぐれ抽選会」は今日まで",
         .content = "抽選は1日に1回。今日の分を引いたら、おしまいです。\n"
                    "当たった方は、6月14日までに受け取りの手続きをしてください。",
         .category = Campaign,
         .priority = 60,
         .startAt = "2026-06-07 05:00:00",
         .endAt = "2026-06-07 23:59:59"},
        {.miscInformationId = "902-half",
         .title = "「五通目の手紙」後半、期間報酬が新しくなりました",
         .content = "手紙の束は、まだ半分。後半の**期間報酬**は、ポイントを0から数えなおします。\n"
                    "## 手ごわい3通\n"
                    "クエストの最後の3つは、よく育てたデッキへの挑戦状です。相手の属性に強いカードをそろえると、道が開"
                    "けます。そのかわり、ポイントもたっぷり。\n"
                    "## 結末は12通り\n"
                    "恋ランクが4つ上がるごとに、もうひとつの結末まで読めます。",
         .sBannerImage = "event/s/902",
         .mBannerImage = "event/m/902",
         .category = Event,
         .priority = 60,
         .startAt = "2026-06-08 00:00:00",
         .endAt = "2026-06-14 22:59:59"},
        {.miscInformationId = "coins-last",
         .title = "コイン50%アップは今日まで",
         .content = "バトルでもらえるコインが増えるのは、今日の23:59までです。カードの強化は、お早めに。",
         .category = Campaign,
         .priority = 60,
         .startAt = "2026-06-10 05:00:00",
         .endAt = "2026-06-10 23:59:59"},
        {.miscInformationId = "903-half",
         .title = "「港町の思い出帳」後半、挑戦者が交代",
         .content = "フラッシュバトルに、**フユ、ソラ、ウミ**"
                    "がやってきます。60分のあいだ、ポイントもコインもふだんの何倍も手に入ります。\n"
                    "## 期間報酬も新しく\n"
                    "後半のポイントで、もう一度はじめから受け取れます。",
         .sBannerImage = "event/s/903",
         .mBannerImage = "event/m/903",
         .category = Event,
         .priority = 60,
         .startAt = "2026-06-11 00:00:00",
         .endAt = "2026-06-21 22:59:59"},
        {.miscInformationId = "902-last",
         .title = "「五通目の手紙」は14日の22:59まで",
         .content = "読みかけの章は残っていませんか。クエストは14日の夜で終わり、恋ランクも上がらなくなります。\n"
                    "__開放した章は、6月21日まで読めます。読んだ章は、アルバムに残ります。__",
         .sBannerImage = "event/s/902",
         .mBannerImage = "event/m/902",
         .category = Event,
         .priority = 60,
         .startAt = "2026-06-13 05:00:00",
         .endAt = "2026-06-14 22:59:59"},
        {.miscInformationId = "902-result",
         .title = "「五通目の手紙」結果発表",
         .content = "五十年前の恋の行方が、エピローグで明かされます。順位の報酬も届いています。",
         .sBannerImage = "event/s/902",
         .mBannerImage = "event/m/902",
         .category = Event,
         .priority = 60,
         .startAt = "2026-06-15 15:00:00",
         .endAt = "2026-06-21 23:59:59"},
        {.miscInformationId = "limited-missions",
         .title = "期間限定ミッションを追加しました",
         .content =
             "6月30日まで、いつもとは別の**期間限定ミッション**に挑戦できます。マイページの「ミッション」からどうぞ。",
         .category = News,
         .priority = 60,
         .startAt = "2026-06-15 00:00:00",
         .endAt = "2026-06-30 23:59:59"},
        {.miscInformationId = "903-last",
         .title = "「港町の思い出帳」は21日の22:59まで",
         .content =
             "残った港町のコインは、箱ガチャで使いきりましょう。思い出のかけらも、ランクに変えておくのがおすすめです。",
         .sBannerImage = "event/s/903",
         .mBannerImage = "event/m/903",
         .category = Event,
         .priority = 60,
         .startAt = "2026-06-20 05:00:00",
         .endAt = "2026-06-21 22:59:59"},
        {.miscInformationId = "solstice",
         .title = "夏至のおくりもの",
         .content = "1年でいちばん長い夕暮れです。23日まで、ログインすると**特別なボーナス**が届きます。",
         .category = Campaign,
         .priority = 60,
         .startAt = "2026-06-21 00:00:00",
         .endAt = "2026-06-23 23:59:59"},
        {.miscInformationId = "903-result",
         .title = "「港町の思い出帳」結果発表",
         .content = "思い出帳の最後の一頁が開きました。順位の報酬と一緒に、イベントのページでご覧ください。",
         .sBannerImage = "event/s/903",
         .mBannerImage = "event/m/903",
         .category = Event,
         .priority = 60,
         .startAt = "2026-06-22 15:00:00",
         .endAt = "2026-06-28 23:59:59"},
        {.miscInformationId = "tea-last",
         .title = "「お茶会のしたく」の交換は28日まで",
         .content = "集めた茶葉は、28日の23:59まで品物に換えられます。のこさず使ってくださいね。",
         .category = Campaign,
         .priority = 60,
         .startAt = "2026-06-27 05:00:00",
         .endAt = "2026-06-28 23:59:59"},
    };
    for (InformationModel& article : articles)
    {
        if (article.startAt.empty())
            article.startAt = opening;
        article.displayAt = article.startAt;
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
