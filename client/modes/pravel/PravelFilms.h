// What begins and ends a season: its opening, its champion if that is the player, and which clubs change divisions. Each leads on by
// itself, and nothing else can be done meanwhile.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/workdata/nodes/Pravel.h"

namespace engine { class Image; class ParticleSystem; class Text; }
class ImageSelecter;
class MaskedMultiTexComponentPravel;
class TapToSkip;

// The sounds that the films call by these names.
class PravelAnimSoundController : public Component {
    COMPONENT(PravelAnimSoundController, Component)

    void GradeUp_SE_1();
    void GradeUp_SE_2();
    void GradeUp_SE_3();                           // only for who comes up
    void Opening_SE_1();
    void Opening_SE_2() {}
    void Opening_SE_3();
    void Opening_SE_4();
    void Champ_SE_1();
    void Champ_SE_2();
    void Champ_SE_3();
    void Champ_SE_4();
    void Champ_SE_5();

public:
    static inline bool IsGradeUp = false;
};

class PravelFilm : public Component, public Qm::PlainBody {
    COMPONENT(PravelFilm, Component)

    Ref<Object> _stage;                            // all that moves

protected:
    virtual Routine play() = 0;

public:
    bool HasBars() const override { return false; }
    void OnAppearSceneEnd() override;
    void OnClickBackButton() override {}
};

// The year and the month of the season.
class PravelOpeningBaseObj : public PravelFilm {
    COMPONENT(PravelOpeningBaseObj, PravelFilm)

    std::vector<Ref<Text>> _txtYear, _txtMonth;

    Routine play() override;

public:
    Answer<bool> Setup() override;
};

class PravelChampionBaseObj : public PravelFilm {
    COMPONENT(PravelChampionBaseObj, PravelFilm)

    Ref<Text> _txtTeamName, _txtUserName, _txtMatchResult;
    Ref<Image> _imgTeamEmb, _imgClubColor, _imgChampEmb, _imgTap;          // the last one asks for a tap
    std::vector<Ref<ParticleSystem>> _particles;
    Ref<TapToSkip> _tap;
    Ref<MaskedMultiTexComponentPravel> _gleam;     // on the club's emblem

    Routine play() override;
    Routine gleam();

public:
    Answer<bool> Setup() override;                 // false: somebody else is the champion
};

class PravelGradeUpRankingObj : public Component {
    COMPONENT(PravelGradeUpRankingObj, Component)

    Ref<Text> _txtRank, _txtTeamName;
    Ref<Image> _imgTeamEmb, _imgOverGray;

public:
    Routine SetUp(int rank, std::uint32_t clubId);
    Routine GrayOut();
};

// A club that comes up, or stays after all.
class PravelGradeUpAnimObj : public Component {
    COMPONENT(PravelGradeUpAnimObj, Component)

    Ref<ImageSelecter> _grade;
    Ref<Text> _txtGrade, _txtTeamName;
    Ref<Image> _imgTeamEmb;

public:
    Routine SetUp(bool isGradeUp, std::uint32_t clubId);
};

// The lower half of the first division. The last ones drop out, and those who come up take their places.
class PravelGradeUpBaseObj : public PravelFilm {
    COMPONENT(PravelGradeUpBaseObj, PravelFilm)

    std::vector<Ref<PravelGradeUpRankingObj>> _rankObjList, _gradeUpTeamObjList;
    Ref<PravelGradeUpAnimObj> _gradeUpAnimObj;

    std::vector<std::uint32_t> _first, _rising;    // clubs of the first division, and those of the second one that come up
    Counted _moving;                               // rows under way

    Routine play() override;
    Routine move(Ref<Object> row, Vec2 step, Vec2 end);
    Routine slideIn(Ref<Object> row) { return move(row, {-190, 0}, {0, -INFINITY}); }
    Routine fadeOut(Ref<Object> row) { return move(row, {0, -20}, {-INFINITY, -800}); }
    Routine flip(Ref<Object> row);
    Routine gradeUp(bool isGradeUp, std::uint32_t clubId);

public:
    Answer<bool> Setup() override;                 // false: the server doesn't say who changes
};
