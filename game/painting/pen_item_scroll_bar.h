// The list of pens beside the bar of their kinds. Each button of that bar has its own pens here; the list
// remembers which of them was taken last, and how far it was scrolled then.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/sprite.h"
#include "engine/scene/component.h"
#include "game/data/config_table.h"

namespace game {

using namespace engine;

class PenItemScrollBar final : public Component {
 public:
    using PenType = PenTypeTemplateByte::RowRef;
    // Told which pen was taken, and its key.
    using PenChoice = std::function<void(SceneObject& item, const std::string& pen)>;

    // What is scrolled, and what slides in and out of sight.
    Ref<SceneObject> Content, Root;
    // How far to the side it stands while it is hidden.
    float OriginY = 0;
    // Lies around a chosen crayon and the like.
    Ref<Sprite> colorIconSelect;

    FIELDS(Content, Root, OriginY, colorIconSelect)

    // The kinds of pens that have a button: the first of each group.
    static std::vector<PenType> TypesWithButton();

    // Makes all pens, and tells how far that is.
    Routine init();

    // Shows the pens of a kind and takes one of them: the last one, or else the first. Without such a list it
    // hides.
    void SetIcons(const std::string& rootName, PenChoice callback = {});
    void ShowRoot(const std::string& id);
    void HideRoot();

    // How much room the pens of a kind take, as far as they can be seen at once.
    float HeightOf(const std::string& rootName) const;

    bool IsLoadPenItem(const std::string& rootName) const { return penItemRoots.contains(rootName); }
    // Is there a pen to paint with?
    bool isLoadedSelectedItem() const { return m_isNotIconPen || IsLoadPenItem(m_rootName); }
    // For what is no pen of the list, like the eraser.
    void setIsNotIconPen(bool value) { m_isNotIconPen = value; }

    void OnCreate() override;

 private:
    struct TypeSelectNode {
        std::string selectId;
        float contentPosistion;
    };

    Routine MakeRoot(PenType type);
    SceneObject& MakeItem(const rows::PenTemplate& pen, SceneObject& root);
    void OnItem(SceneObject& item);

    // By the kinds' keys.
    std::map<std::string, Ref<SceneObject>> penItemRoots;
    std::map<std::string, TypeSelectNode> penItemSelects;
    std::string m_rootName;
    bool m_isNotIconPen = false;
    PenChoice callback_;
    // Does the list itself take a pen just now?
    bool choosesItself_ = false;
    // How many pens are made.
    int progress = 0;
};

}  // namespace game
