#pragma once

#include "engine/base/Record.h"

/// The deck that fought, as requests tell it that end or skip a battle: always as a list of one.
struct AnalyticsBattleParams : Record
{
    bool autoFlg = false; // auto play was used
    int cardHp1 = 0;      // by slot, with the accessories
    int cardHp2 = 0;
    int cardHp3 = 0;
    int cardHp4 = 0;
    int cardHp5 = 0;
    int cardAtk1 = 0;
    int cardAtk2 = 0;
    int cardAtk3 = 0;
    int cardAtk4 = 0;
    int cardAtk5 = 0;
    int cardDef1 = 0;
    int cardDef2 = 0;
    int cardDef3 = 0;
    int cardDef4 = 0;
    int cardDef5 = 0;
    std::string accesoryInfo1; // "1203-7,...": ids and levels
    std::string accesoryInfo2;
    std::string accesoryInfo3;
    std::string accesoryInfo4;
    std::string accesoryInfo5;
    std::string cardSkillUsage1; // "2,0,1": how often each active skill was used
    std::string cardSkillUsage2;
    std::string cardSkillUsage3;
    std::string cardSkillUsage4;
    std::string cardSkillUsage5;
    FIELDS(Record, autoFlg, cardHp1, cardHp2, cardHp3, cardHp4, cardHp5, cardAtk1, cardAtk2, cardAtk3, cardAtk4,
           cardAtk5, cardDef1, cardDef2, cardDef3, cardDef4, cardDef5, accesoryInfo1, accesoryInfo2, accesoryInfo3,
           accesoryInfo4, accesoryInfo5, cardSkillUsage1, cardSkillUsage2, cardSkillUsage3, cardSkillUsage4,
           cardSkillUsage5)
};
