/*
 * Holds the words of the knowledge board as two fixed tables, one for each game. KnowledgeView
 * makes one card on the board for each entry and pairs the entries with the found flags by
 * position, so the order here is part of what a flag means. A new entry belongs at the end of its
 * table: put in the middle, it would take over the flag of its neighbour and shift all those
 * behind it.
 */
#include "app/events/expo/pavilion/KnowledgeCard.h"

namespace Zorvan {

// Seven cards, which fill pages 1 to 7 of the board. An entry without a flag of its own still gets
// a page, but stays a riddle, since a card counts as not found until it is told otherwise.
std::span<const KnowledgeCard> KnowledgeCard::OfStage1() {
  // Static, because the span and each KnowledgeImage keep pointing at these entries after the
  // call; a local array would leave them dangling. Each entry is the picture, then the Japanese
  // words, then the English ones, both as title, text and hint. Pieces of a string without a comma
  // between them are joined as they stand, so English pieces need a space at the break, and a
  // forgotten comma would melt two fields into one and move the rest up.
  static const KnowledgeCard cards[] = {
      {"pavilion/card_joint",
       {"夏にのびるレール",
        "鉄は暑いとのびます。25メートルのレールは、冬と夏で1センチほど長さがちがいます。"
        "レールのつぎ目のすき間は、そののびしろ。「ガタンゴトン」は、車輪がすき間をこえる音です。",
        "ホームに近いレールの、つぎ目をよく見よう。"},
       {"Rails grow in summer",
        "Steel grows when it is hot. A rail of 25 metres is about a centimetre longer in summer "
        "than in winter. The gap at the joint leaves it room, and the clickety-clack is the sound "
        "of wheels that cross it.",
        "Look closely at a joint of the rail near the platform."}},
      {"pavilion/card_crack",
       {"音で見つけるひび",
        "髪の毛より細いひびは、目では見えません。そこで、人の耳に聞こえない高い音をレールに送り、"
        "はね返るこだまで中をのぞきます。走りながら調べる、専用の車もあります。",
        "レールの上に、いなずまのような線はないかな。"},
       {"Cracks that one hears",
        "No eye finds a crack that is thinner than a hair. So a sound too high for our ears is "
        "sent into the rail, and its echo tells what is inside. Special cars do so while they "
        "drive.",
        "Is there a line like lightning on one of the rails?"}},
      {"pavilion/card_sleeper",
       {"まくらぎの仕事",
        "まくらぎは、2本のレールの間をいつも同じはばに保ちます。数センチちがうだけで、車輪は"
        "レールから落ちてしまいます。木のほかに、コンクリートやプラスチックのものもあります。",
        "レールの下で、じっとがまんしている木があるよ。"},
       {"What sleepers do",
        "Sleepers keep the two rails exactly as far apart as the wheels are. A few centimetres "
        "more, and a train would drop between them. Besides wood they are made of concrete, and "
        "of plastic that was thrown away.",
        "Some wood below the rails has had enough."}},
      {"pavilion/card_ballast",
       {"砂利はクッション",
        "線路の砂利は、とがった石がかみ合って、列車の重さとゆれを受けとめます。雨水もすぐに"
        "流れます。丸くなると力が弱まるので、突き固めたり、新しい石に入れかえたりします。",
        "むこうの線路に、石がへこんだ所があるみたい。"},
       {"A cushion of stones",
        "The stones below a track have sharp edges that hook into each other. They carry the "
        "train, soften its shaking and let the rain through. When they have become round they are "
        "replaced.",
        "There is a hollow in the stones of the far track."}},
      {"pavilion/card_button",
       {"だれでも押せる非常ボタン",
        "人や物が線路に落ちたら、近くの非常ボタンを押します。すると、まわりの列車に「止まれ」の"
        "合図がとどきます。線路には、ぜったいにおりないでください。",
        "ホームの柱を見上げてみよう。"},
       {"A button for everyone",
        "When somebody or something falls onto the track, press the emergency button: all trains "
        "nearby are told to stop. Never climb down yourself.",
        "Look up at the pillars of the platform."}},
      {"pavilion/card_tiles",
       {"足でよむ地図",
        "黄色いブロックは、目の見えない人が足のうらで読む地図です。ぼつぼつは「止まって」。"
        "その横の1本の線は、「こちらがホームの内がわ」という意味です。",
        "ホームのはしの、黄色い所を歩いてみよう。"},
       {"A map for the feet",
        "People who can't see read the yellow tiles with the soles of their feet. Dots say "
        "\"stop\". The single bar beside them says \"this side is the safe one\".",
        "Walk along the yellow edge of the platform."}},
      {"pavilion/card_cable",
       {"線路わきの神経",
        "線路のわきの細長いふたの下を、信号や電話のケーブルが走っています。ネズミがかじったり、"
        "水が入ったりすると、信号は赤になります。こわれたら止まる。それが鉄道の約束です。",
        "長いふたが、1まいだけずれているよ。"},
       {"Nerves beside the track",
        "Under the long row of lids run the cables of signals and telephones. When a mouse bites "
        "one, the signals turn red: whatever breaks on a railway makes the trains stop.",
        "Just one of the long lids is out of place."}}};
  // The span takes its length from the array, so a new entry needs no count to be changed.
  return cards;
}

// Comes behind the first table on the board but counts its flags from 0 again: the turtle is on
// page 8, index 7, and 7 less the seven cards before it gives flag 0.
std::span<const KnowledgeCard> KnowledgeCard::OfStage2() {
  // Kept as an array even for a single entry, so that it can grow in the same way as the first
  // table.
  static const KnowledgeCard cards[] = {
      {"pavilion/card_turtle",
       {"カメの通り道",
        "海の近くの線路では、分かれ道のすき間にカメが落ちて、列車が止まることがあります。そこで"
        "レールの下にみぞをほり、カメが安全に通れるようにした駅があります。本当の話です。",
        "線路わきで、だれかが助けを待っている。"},
       {"A way for turtles",
        "Where tracks run near the sea, turtles fall into the gaps of the points and stop the "
        "trains. So some stations have a ditch below the rails through which turtles get to the "
        "other side. This is a true story.",
        "Somebody waits for help beside the tracks."}}};
  return cards;
}

}  // namespace Zorvan
