// The page on which a child paints a dress: it brings the dress and the pens together, takes strokes back,
// and saves what was painted when the child leaves.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/ui_rect.h"
#include "game/frame/pages/pbase.h"
#include "game/painting/painting_hand.h"

namespace game {

class BrushSizeBar;
class ButtonBase;
class DoButton;
class DoodlingStatistics;
class DressKeeper;
class NextButton;
class PenTypeBar;
class PhotoImport;

class DoodlingSceneManager final : public PBase {
 public:
    // Home, complete, clear, undo, and the import of a photo.
    std::vector<Ref<SceneObject>> Btns;
    // What holds the parts of the dress, and those.
    Ref<PaintingHand> PaintersTs;
    std::vector<Ref<PainterCanvas>> painterCanvasList;
    // The sheet behind them.
    Ref<UiRect> BG;
    // Where the bar of pens goes, and the board below the pens.
    Ref<SceneObject> SafeAreaY;
    Ref<UiRect> typebarBg2;
    Ref<BrushSizeBar> ScaleBar;
    // Keeps fingers off while the page comes and goes.
    Ref<SceneObject> clickMask;

    FIELDS(Btns, PaintersTs, painterCanvasList, BG, SafeAreaY, typebarBg2, ScaleBar, clickMask)

    PageNumber GetPageNumber() const override { return PageNumber::P008; }

    // Makes all parts white again.
    void OnClearClick() const;

    void OnFrame() override;
    void OnQuit() override;

 protected:
    Routine Preload() override;
    void StartGame() override;

 private:
    // How much a child has painted in this visit: with so many kinds of pens, pens, and strokes. Stars are
    // given for all of it.
    struct _Statistics {
        int typeNum = 0, itemNum = 0, poingtNum = 0, starNum = 0;
    };

    // --- Beginning

    void ShowDress();
    Routine MakePens();
    void InitButtons();
    Routine ShowStart();
    static void AskForNotifications();

    // --- Painting

    void OnType(const rows::PenTypeTemplate& type);
    void OnPen(const rows::PenTemplate& row);
    void OnBrushSize();
    void ShowTypeBarBg(bool show) const;
    void TrackUse() const;
    void OnPaint(const std::vector<Ref<PainterCanvas>>& parts);

    void PushStep(TexturePainterManager& manager);
    void PopupStep();
    void SetStatistics();
    void SetStar();

    // --- Leaving

    void OnLeave();
    Routine GoHome();
    Routine Complete();
    Routine Save();
    // When the disk is full, the child may go on painting. The next time, the page is left all the same.
    bool Stays();
    void TrackEnd(int how) const;

    // The style of the dress.
    std::string key;
    Ref<DressKeeper> keeper_;
    Ref<ButtonBase> btnHome;
    Ref<NextButton> btnComplete;
    Ref<DoButton> btnUndo;
    Ref<PenTypeBar> penTypeBar;
    Ref<PhotoImport> photoImport;
    Ref<DoodlingStatistics> doodlingStatistics;

    // Whose stroke each was, the latest last.
    std::vector<Ref<TexturePainterManager>> stepNodeList;
    _Statistics Statistics;
    // Was another kind of pens, or another pen, taken since the last stroke?
    bool typeStatisticsReady = false, itemStatisticsReady = false;
    // Has the child painted, and been told that it can't be kept?
    bool isDraw = false, isWarned_ = false;
    float unloadTime = 0;
};

}  // namespace game
