/*
 * Takes scene objects through their lives: waking, switching, moving to other parents, being found
 * and being destroyed. Where order matters, writer components note their hooks, RunFrame or a
 * single world step drives them, and the diary text is compared as a whole. Functions in
 * Diary::onLine change the scene from inside a running hook. Reading empties the diary, so an
 * expectation covers just what was written since the read before it.
 */
#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "engine/app/frame.h"
#include "engine/base/log.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/scene/world.h"
#include "tests/engine/scene/diary.h"

using namespace engine;
using testing::ElementsAre;

namespace {

// An interface that some components fill in.
class Soft {
 public:
    virtual ~Soft() = default;
    virtual int softness() const = 0;
};

// Soft is no component itself, so a search for it has to look at what else a component derives
// from.
class Pillow : public Component, public Soft {
 public:
    int feathers = 7;
    int softness() const override { return feathers; }
};
class BigPillow : public Pillow {};
class Ticker : public Component {
 public:
    void OnFixedStep() override { Diary::Write("tick"); }
};
COMPONENT(Ticker, "Test.Ticker");
COMPONENT(Pillow, "Test.Pillow");
COMPONENT(BigPillow, "Test.BigPillow");

struct ObjectsTest : DiaryTest {
    static SceneObject* Make(const std::string& name, SceneObject* parent = nullptr) {
        return SceneObject::Create(name, parent);
    }
    static std::string Names(const std::vector<SceneObject*>& objects) {
        std::string names;
        for (const SceneObject* object : objects) names += (names.empty() ? "" : " ") + object->name();
        return names;
    }
};

}  // namespace

TEST_F(ObjectsTest, HooksRunInOrder) {
    // While the bed sleeps, nothing built on or below it runs a hook, so the tree can be finished
    // first.
    SceneObject* bed = Stage::CreateAsleep("Bed", nullptr);
    bed->Add<WriterA>();
    SceneObject* quilt = Make("Quilt", bed);
    quilt->Add<WriterB>()->enabled(false);
    quilt->Add<WriterA>();
    SceneObject* cat = Make("Cat", bed);
    cat->active(false);
    SceneObject* tail = Make("Tail", cat);
    tail->Add<WriterA>();
    Make("Lace", bed)->Add<WriterB>();
    EXPECT_EQ(Diary::Read(), "");

    // An object's components come before its children, and each gets its create and enable
    // together. Quilt.b is disabled but still gets its create; Tail, below the inactive Cat, gets
    // nothing yet.
    Stage::Wake({&bed, 1});
    EXPECT_EQ(Diary::Read(),
              "Bed.a:create Bed.a:enable Quilt.b:create Quilt.a:create Quilt.a:enable "
              "Lace.b:create Lace.b:enable");
    // All first hooks come before the frame hooks, and the late ones follow. Quilt.b is off, so
    // its first waits until it has been enabled.
    RunFrame();
    EXPECT_EQ(Diary::Read(), "Bed.a:first Quilt.a:first Lace.b:first Lace.b:frame Lace.b:late");

    // What is off stays off within what is on, and the other way round; setting what is set does nothing.
    cat->active(false);
    bed->active(false);
    cat->active(true);
    // Writes nothing now, because the bed is off; the enable comes when the bed is back.
    quilt->Get<WriterB>()->enabled(true);
    EXPECT_EQ(Diary::Read(), "Bed.a:disable Quilt.a:disable Lace.b:disable");
    EXPECT_TRUE(cat->active());
    EXPECT_FALSE(cat->activeInScene());
    // Cat was switched on in the meantime, so Tail gets the create here that it missed at waking.
    bed->active(true);
    EXPECT_EQ(Diary::Read(),
              "Bed.a:enable Quilt.b:enable Quilt.a:enable Tail.a:create Tail.a:enable Lace.b:enable");
    // The first hook comes once in a life: Bed.a, Quilt.a and Lace.b were enabled again but do not
    // get a second one.
    RunFrame();
    EXPECT_EQ(Diary::Read(),
              "Quilt.b:first Tail.a:first Quilt.b:frame Lace.b:frame Quilt.b:late Lace.b:late");

    // A new parent can switch off, too.
    SceneObject* attic = Make("Attic");
    attic->active(false);
    quilt->parent(attic);
    EXPECT_EQ(Diary::Read(), "Quilt.b:disable Quilt.a:disable");
    // The quilt's own switch was never touched, so leaving the attic is enough to bring it back.
    quilt->parent(nullptr);
    EXPECT_EQ(Diary::Read(), "Quilt.b:enable Quilt.a:enable");
}

TEST_F(ObjectsTest, HooksChangeWhatTheyStandOn) {
    SceneObject* bed = Stage::CreateAsleep("Bed", nullptr);
    bed->Add<WriterA>();
    bed->Add<WriterB>();
    SceneObject* quilt = Make("Quilt", bed);
    quilt->Add<WriterA>();

    // It hides itself as soon as it is made: nothing more of it runs until it is shown.
    Diary::onLine["Bed.a:create"] = [&] { bed->active(false); };
    Stage::Wake({&bed, 1});
    EXPECT_EQ(Diary::Read(), "Bed.a:create");

    // Hooks of one component never run inside each other, and all that follows from a change still comes.
    Diary::onLine["Bed.a:enable"] = [&] {
        bed->Get<WriterA>()->enabled(false);
        bed->Add<Pillow>();
        Make("Cat", bed)->Add<WriterA>();
        quilt->parent(nullptr);
        Diary::Write("end");
    };
    // Bed.a was told to go off first of all, but its disable waits until after "end", when its
    // enable has returned. Cat and Quilt are other objects, so their hooks run at once, nested in
    // that enable. Bed.b, the next on the bed, has to wait for Bed.a to finish.
    bed->active(true);
    EXPECT_EQ(Diary::Read(),
              "Bed.a:enable Cat.a:create Cat.a:enable Quilt.a:create Quilt.a:enable end Bed.a:disable "
              "Bed.b:create Bed.b:enable");

    // What a hook switches off by itself, just when all goes off, still hears of it.
    SceneObject* cat = bed->FindChild("Cat");
    // Assigning the whole map also drops the functions set before, so Bed.a:enable changes nothing
    // any more.
    Diary::onLine = {{"Bed.b:disable", [&] { cat->active(false); }}};
    // Cat.a hears a single disable, though its own switch and its parent's both go off.
    bed->active(false);
    EXPECT_EQ(Diary::Read(), "Bed.b:disable Cat.a:disable");
    bed->active(true);

    // One that throws ends only itself.
    Diary::onLine = {{"Bed.b:frame", [] { throw std::runtime_error("a feather"); }}};
    bed->Add<WriterB>();
    // The function belongs to the line, so both writers throw after writing it; the second frame
    // hook and both late hooks still run.
    RunFrame();
    EXPECT_THAT(Diary::Read(), testing::EndsWith("Bed.b:frame Bed.b:frame Bed.b:late Bed.b:late"));
    EXPECT_TRUE(WasLogged("Bed (Test.WriterB): OnFrame failed: a feather"));
}

TEST_F(ObjectsTest, FixedStepsComeBeforeAllFrames) {
    Make("Cat")->Add<WriterB>();
    Make("Clock")->Add<Ticker>();
    Diary::Read();
    // Clock was made after Cat, yet its tick comes before Cat's frame, though not before the first
    // hooks.
    RunFrame();
    EXPECT_EQ(Diary::Read(), "Cat.b:first tick Cat.b:frame Cat.b:late");
}

TEST_F(ObjectsTest, FrameHooksSurviveChanges) {
    SceneObject* bed = Make("Bed");
    SceneObject* cat = Make("Cat");
    SceneObject* dog = Make("Dog");
    // Add has already enabled the writer when 5 is stored, so it was placed with priority 0 until
    // it is switched off and on below.
    bed->Add<WriterB>()->priority = 5;
    cat->Add<WriterB>();
    dog->Add<WriterB>()->priority = -5;
    for (SceneObject* each : {bed, dog}) {
        each->active(false);
        each->active(true);  // the priority is asked for when it begins to run
    }
    RunFrame();
    Diary::Read();

    // What goes is not called any more; what comes waits for its first frame.
    Diary::onLine["Cat.b:frame"] = [&] {
        bed->active(false);
        Make("Bird")->Add<WriterB>();
        // Throws away the very function that is running; this works because Diary::Write calls a
        // copy.
        Diary::onLine.clear();
    };
    // Bird comes in the middle of the frame round and misses it, but gets its first in time for
    // the late round. Late hooks go by rising priority, Dog with -5 before Cat with 0, while frame
    // hooks follow the order of enabling.
    RunFrame();
    EXPECT_EQ(Diary::Read(),
              "Cat.b:frame Bed.b:disable Bird.b:create Bird.b:enable Dog.b:frame Bird.b:first Dog.b:late "
              "Cat.b:late Bird.b:late");
    bed->active(true);
    // The cat still gets its frame and late hooks in the next frame, and its disable and destroy
    // at the end of it.
    Destroy(cat);
    RunFrame();
    EXPECT_EQ(Diary::Read(),
              "Bed.b:enable Cat.b:frame Dog.b:frame Bird.b:frame Bed.b:frame Dog.b:late "
              "Cat.b:late Bird.b:late Bed.b:late Cat.b:disable Cat.b:destroy");

    // First frames go on until none is due.
    Make("Egg")->Add<WriterA>();
    Diary::onLine["Egg.a:first"] = [&] { Make("Chick")->Add<WriterA>(); };
    Diary::Read();
    world::RunFirstFrames();
    EXPECT_EQ(Diary::Read(), "Egg.a:first Chick.a:create Chick.a:enable Chick.a:first");

    dog->active(false);
    // An int is no std::exception, and still Chick hears its blur after this. Dog is off and Cat
    // is gone, so neither is told.
    Diary::onLine["Egg.a:blur"] = [] { throw 1; };
    Diary::Read();
    world::TellFocus(false);
    EXPECT_EQ(Diary::Read(), "Bed.b:blur Bird.b:blur Egg.a:blur Chick.a:blur");
}

TEST_F(ObjectsTest, DestroyedThingsLeaveTheListsAndGoLater) {
    SceneObject* table = Make("Table");
    SceneObject* cup = Make("Cup", table);
    SceneObject* spoon = Make("Spoon", cup);
    SceneObject* sugar = Make("Sugar", cup);
    Ref<WriterA> writer = cup->Add<WriterA>();
    // A Ref can be asked after the end whether its target still exists, which the plain pointers
    // cannot.
    Ref<SceneObject> oldCup = cup, keptSpoon = spoon, oldSugar = sugar;
    sugar->active(false);
    // Sugar is off already, so this writer never gets a create, and therefore no destroy line
    // either.
    sugar->Add<WriterB>();

    Destroy(oldCup);
    // Destroying the same cup twice counts as once. The new Cup can take its name right away,
    // while the old one waits for its end.
    Destroy(cup);
    Make("Cup", table)->tag = "new";
    Diary::Read();

    EXPECT_EQ(table->childCount(), 1);
    EXPECT_EQ(table->FindChild("Cup")->tag, "new");
    // Spoon was not destroyed itself, but what stands below a waiting object is hidden along with
    // it.
    EXPECT_EQ(table->FindBelow("Spoon"), nullptr);
    EXPECT_EQ(table->GetBelow<WriterA>(), nullptr);
    EXPECT_EQ(Scenes::Find("Spoon"), nullptr);
    EXPECT_THAT(Scenes::FindAll<WriterA>(), ElementsAre());
    // Asked itself, it still answers.
    EXPECT_EQ(oldCup->path(), "Table/Cup");
    EXPECT_EQ(oldCup->Get<WriterA>(), writer);
    EXPECT_EQ(Names(oldCup->children()), "Spoon Sugar");
    // What happens to its parent still happens to it.
    table->localPosition({3, 4});
    EXPECT_EQ(oldCup->worldPosition(), Vec3(3, 4, 0));
    table->active(false);
    table->active(true);
    EXPECT_EQ(Diary::Read(), "Cup.a:disable Cup.a:enable");

    // Only what stands below it in the end goes with it; hooks may still save, make and destroy things.
    spoon->parent(table);
    Diary::onLine["Cup.a:destroy"] = [&] {
        EXPECT_TRUE(writer);
        // Spoon has moved to the table by now, so Sugar is the one left.
        EXPECT_EQ(oldCup->childCount(), 1);
        EXPECT_FALSE(oldCup->activeInScene());
        Make("Crumb", table)->Add<WriterA>();
        // The cup is already inactive here, so Dust's writer never starts and leaves no line.
        Destroy(Make("Dust", cup)->Add<WriterA>());
        // The old cup is out of the list, so this finds the new one, which is why only Spoon and
        // Crumb remain.
        Destroy(table->FindChild("Cup"));
    };
    // Cup.a is still running when the frame begins and gets its first before it goes. Crumb, made
    // during the destruction, gets its own first within the same frame.
    RunFrame();
    EXPECT_EQ(Diary::Read(),
              "Cup.a:first Cup.a:disable Cup.a:destroy Crumb.a:create Crumb.a:enable "
              "Crumb.a:first");
    EXPECT_FALSE(writer || oldCup || oldSugar);
    EXPECT_EQ(Names(table->children()), "Spoon Crumb");
    EXPECT_THROW(writer->enabled(true), std::runtime_error);

    // A component alone, and later.
    Pillow* first = table->Add<Pillow>();
    first->feathers = 1;
    table->Add<Pillow>()->feathers = 2;
    Destroy(first);
    // The destroyed Pillow is passed over at once, but it can still be read until its end comes.
    EXPECT_EQ(table->Get<Soft>()->softness(), 2);
    EXPECT_EQ(first->feathers, 1);
    // The delay outlasts the next frame and is over after the two that follow it.
    Destroy(keptSpoon, 0.05f);
    RunFrame();
    EXPECT_EQ(table->GetAll().size(), 1u);
    EXPECT_TRUE(keptSpoon);
    for (int i = 0; i < 2; i++) RunFrame();
    EXPECT_FALSE(keptSpoon);
}

TEST_F(ObjectsTest, DestructionHooksCanMoveThings) {
    SceneObject* box = Make("Box");
    box->Add<WriterA>();
    SceneObject* ball = Make("Ball", box);
    ball->Add<WriterA>();
    SceneObject* brush = Make("Brush", box);
    SceneObject* doll = Make("Doll", box);
    doll->Add<WriterA>();
    // Late stands outside the box until a hook moves it in, and then it shares the end of the box.
    Ref<SceneObject> rescued = ball, lost = Make("Late"), doomed = doll;
    Diary::onLine["Box.a:destroy"] = [&] { ball->parent(nullptr); };
    Diary::onLine["Doll.a:destroy"] = [&] {
        lost->parent(brush);    // which has already heard of its end
        doll->parent(nullptr);  // too late for itself
    };
    Destroy(box);
    Diary::Read();
    // All writers are disabled before the first destroy hook runs. Ball leaves during Box.a's
    // destroy, before its own turn, so it lives on and is enabled again. Doll leaves only in its
    // own destroy and goes all the same.
    world::RunDestruction();
    EXPECT_EQ(Diary::Read(),
              "Box.a:disable Ball.a:disable Doll.a:disable Box.a:destroy Ball.a:enable Doll.a:destroy");
    EXPECT_EQ(Names(Scenes::active()->roots()), "Ball");
    EXPECT_TRUE(rescued);
    EXPECT_FALSE(lost || doomed);
}

TEST_F(ObjectsTest, AreFoundAboveBelowAndByPath) {
    SceneObject* house = Make("House");
    SceneObject* hall = Make("Hall", house);
    SceneObject* lamp = Make("Lamp", hall);
    SceneObject* room = Make("Room", house);
    SceneObject* otherLamp = Make("Lamp", room);
    SceneObject* bulb = Make("Bulb", otherLamp);
    // Hides the lamp in the hall from Scenes::Find, though FindBelow on the house still gives it.
    hall->active(false);

    EXPECT_EQ(house->FindChild("Lamp"), nullptr);
    EXPECT_EQ(house->FindBelow("Lamp"), lamp);
    EXPECT_EQ(house->FindBelow("House"), nullptr);
    EXPECT_EQ(house->FindPath("Room/Lamp/Bulb"), bulb);
    EXPECT_EQ(house->FindPath("Room/Bulb"), nullptr);
    EXPECT_EQ(bulb->FindAbove("House"), house);
    EXPECT_EQ(house->FindAbove("House"), nullptr);
    EXPECT_EQ(Scenes::Find("Lamp"), otherLamp);
    EXPECT_EQ(Scenes::Find("Room/Lamp"), otherLamp);
    EXPECT_EQ(Scenes::Find("Hall"), nullptr);
    EXPECT_TRUE(bulb->IsWithin(*house) && bulb->IsWithin(*bulb) && !house->IsWithin(*bulb));

    lamp->Add<Pillow>();
    bulb->Add<BigPillow>()->feathers = 9;
    bulb->Add<WriterA>();
    // Component searches skip what is off unless told otherwise: the 9 is the BigPillow on the
    // bulb, and with InactiveToo the Pillow in the hall comes first with its 7.
    EXPECT_EQ(house->GetBelow<Soft>()->softness(), 9);
    EXPECT_EQ(house->GetBelow<Soft>(Search::InactiveToo)->softness(), 7);
    EXPECT_EQ(house->GetAllBelow<Pillow>(Search::InactiveToo).size(), 2u);
    EXPECT_EQ(house->GetBelow<BigPillow>(), Scenes::FindFirst<Soft>());
    EXPECT_EQ(Make("Spark", bulb)->GetAbove<Soft>()->softness(), 9);
    // The bulb has a writer already, second after the BigPillow, so none is added.
    EXPECT_EQ(bulb->GetOrAdd<WriterA>(), bulb->GetAll()[1]);

    // A component is found from inside its own creation hook.
    size_t writers = 0;
    Diary::onLine["Room.a:create"] = [&] { writers = Scenes::FindAll<WriterA>().size(); };
    // Two are found: the bulb's writer and the one whose create is running.
    room->Add<WriterA>();
    EXPECT_EQ(writers, 2u);

    // Places count only what is shown.
    SceneObject* shelf = Make("Shelf");
    for (const char* name : {"A", "B", "C", "D"}) Make(name, shelf);
    Destroy(shelf->child(1));
    EXPECT_EQ(shelf->child(1)->name(), "C");
    // Without B the children are A, C and D, so child(2) is D, and it goes to the front.
    shelf->child(2)->index(0);
    EXPECT_EQ(Names(shelf->children()), "D A C");
    shelf->child(0)->index(1);
    EXPECT_EQ(Names(shelf->children()), "A D C");
    EXPECT_EQ(shelf->FindChild("D")->index(), 1);
    EXPECT_EQ(shelf->child(3), nullptr);
}

TEST_F(ObjectsTest, SayWhatTheyCannotDoWithout) {
    SceneObject* bed = Make("Bed");
    SceneObject* quilt = Make("Quilt", bed);
    auto* pillow = quilt->Add<Pillow>();
    EXPECT_EQ(&pillow->Need<Soft>(), pillow);
    EXPECT_EQ(&bed->NeedBelow<Pillow>(), pillow);
    EXPECT_EQ(&Make("Lace", quilt)->NeedAbove<Pillow>(), pillow);
    EXPECT_EQ(bed->NeedPath("Quilt/Lace").name() + bed->NeedBelow("Lace").name(), "LaceLace");

    // Gives an empty text when nothing was thrown, so a missing throw fails the comparison as
    // well.
    const auto reason = [](const auto& ask) -> std::string {
        try {
            ask();
        } catch (const std::runtime_error& error) {
            return error.what();
        }
        return "";
    };
    // The object is named by its whole path, and the type by its C++ name rather than
    // "Test.Ticker".
    EXPECT_EQ(reason([&] { pillow->Need<Ticker>(); }), "Bed/Quilt has no Ticker");
    EXPECT_EQ(reason([&] { bed->NeedBelow<Ticker>(); }), "Bed has no Ticker on it or below it");
    EXPECT_EQ(reason([&] { bed->NeedPath("Quilt/Cat"); }), "Bed has no Quilt/Cat below it");
}

TEST_F(ObjectsTest, StayInTheirPlaceUnderAnotherParent) {
    // Takes Vec2, so z is left out of the comparison and has to be checked by itself.
    const auto isNear = [](Vec2 a, Vec2 b) { return std::abs(a.x - b.x) + std::abs(a.y - b.y) < 1e-4f; };
    SceneObject* boat = Make("Boat");
    SceneObject* mast = Make("Mast", boat);
    SceneObject* flag = Make("Flag", mast);
    boat->localPosition({10, 0, 1});
    boat->localRotation(100);
    mast->localPosition({0, 2, 0.5f});
    mast->localRotation(100);
    mast->localScale({-1, 2});
    flag->localPosition({1, 1, 0.25f});

    // 100 and 100 make 200, which is given as -160. Depths simply add up: 1 + 0.5 + 0.25 = 1.75.
    EXPECT_EQ(mast->worldRotation(), -160);
    EXPECT_EQ(flag->worldScale(), Vec2(-1, 2));
    EXPECT_EQ(flag->worldPosition().z, 1.75f);
    const Vec3 before = flag->worldPosition();
    EXPECT_TRUE(isNear(flag->ToLocal(flag->ToWorld({3, 4})), {3, 4}));

    // The place in the world is kept by default, so the local values become what the world values
    // were.
    flag->parent(nullptr);
    EXPECT_TRUE(isNear(flag->worldPosition(), before));
    EXPECT_EQ(flag->localRotation(), -160);
    EXPECT_EQ(flag->localScale(), Vec2(-1, 2));
    flag->parent(mast);
    EXPECT_TRUE(isNear(flag->localPosition(), {1, 1}));
    EXPECT_EQ(flag->localScale(), Vec2(1, 1));
    // With Keep::Local the numbers stay as they are, and the place in the world changes instead.
    flag->parent(boat, Keep::Local);
    EXPECT_TRUE(isNear(flag->localPosition(), {1, 1}));

    // A move of x and y never touches z, not even by rounding.
    flag->localPosition({0, 0, 0.1f});
    for (int i = 0; i < 100; i++) {
        // Many of these depths have no exact float, so adding and subtracting them again would
        // show as a drift in z.
        boat->localPosition({0, 0, i / 7.f});
        flag->worldPosition(Vec2(i, i));
    }
    EXPECT_EQ(flag->localPosition().z, 0.1f);
    EXPECT_TRUE(isNear(flag->worldPosition(), {99, 99}));

    // Things are flat while they load: what is put on them then is there when they unfold.
    boat->localScale({2, 0});
    SceneObject* gull = Make("Gull");
    gull->localPosition({4, 4});
    gull->parent(boat);
    // Going from world to local would divide by the boat's y scale of 0 here, and the result has
    // to stay finite.
    gull->worldPosition(gull->worldPosition());
    gull->worldRotation(30);
    boat->localScale({2, 2});
    EXPECT_TRUE(std::isfinite(gull->worldPosition().x) && std::isfinite(gull->worldPosition().y));
    // To keep its size, x became 0.5 below the scale of 2, which gives 1 again. y could not be
    // divided by 0 and stayed 1, so the unfolded boat makes it 2.
    EXPECT_EQ(gull->worldScale(), Vec2(1, 2));

    LogSwitch(false);
    // The gull stands below the boat, so this would close a ring; it is refused and the boat stays
    // without a parent.
    boat->parent(gull);
    EXPECT_EQ(boat->parent(), nullptr);
    EXPECT_TRUE(WasLogged("Boat can't be put below Boat/Gull"));
}

// A routine can outlive the component whose method it is, and look at its object.
class Sleeper : public Component {
 public:
    Routine Dream() {
        co_await Seconds(0.1);
        Diary::Write(object().name() + " dreamt");
    }
};
COMPONENT(Sleeper, "Test.Sleeper");

TEST_F(ObjectsTest, RoutinesEndWithTheirObjectAndKeepMemory) {
    SceneObject* bed = Make("Bed");
    Sleeper* host = bed->Add<Sleeper>();
    Sleeper* guest = Make("Guest")->Add<Sleeper>();
    RoutineHandle own = host->Start(host->Dream());
    // The host owns this routine, but its body uses the guest, so the guest's memory has to last
    // until the line is written.
    host->Start(guest->Dream());
    Destroy(&guest->object());
    for (int i = 0; i < 10; i++) RunFrame();
    EXPECT_EQ(Diary::Read(), "Bed dreamt Guest dreamt");

    own = host->Start(host->Dream());
    // Disabling the component leaves its routines running; switching off its object ends them.
    host->enabled(false);
    EXPECT_TRUE(own.running());
    bed->active(false);
    EXPECT_FALSE(own.running());
    bed->active(true);
    own = host->Start(host->Dream());
    guest = bed->Add<Sleeper>();
    // Started by the guest, which stays, so it outlives the host whose method it runs, while own
    // ends with the host.
    guest->Start(host->Dream());
    Destroy(host);
    RunFrame();
    EXPECT_FALSE(own.running());
    EXPECT_FALSE(host->running());  // a routine still keeps its memory
}
