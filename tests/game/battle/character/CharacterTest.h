#pragma once

#include <gmock/gmock.h>
#include <string>

#include "engine/assets/Template.h"
#include "engine/core/Engine.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/scene/Scenes.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Near.h"
#include "tests/support/TestScreens.h"
#include "tests/support/Trace.h"

namespace tallivar {

// Updates the character on its object, as a run does.
struct CharacterTicker : Component {
    static constexpr int order = -10;
    void OnStep() override { Need<CharacterTotalController>().PhysicUpdate(); }
    void OnFrame() override { Need<CharacterTotalController>().LogicUpdate(); }
    void OnLate() override { Need<CharacterTotalController>().HandleLateUpdate(); }
};

// Tests of single characters without a run. They have a body, attributes, a figure and a hurt body, but no actions and no AI.
class CharacterTest : public testing::Test {
protected:
    using Character = CharacterTotalController;
    using Stat = CharacterStatusType;
    static constexpr int nevaRow = 10001, sighRow = 20101;

    CharacterTest() {
        engine.draws = false;
        AddTestScreens();
    }

    static SceneObject& Put(std::string_view json, Vec3 position = {}) {
        DetachedTree tree = ReadTree(Json::Parse(json));
        tree->SetLocalPosition(position);
        return Scenes::Adopt(std::move(tree));
    }

    // The child objects of a body, for a character or for one of its shapes.
    static std::string BodyParts(std::string_view skeleton = "sigh") {
        return R"({ "name": "Model", "StateMachine": { "controller": "fighter" }, "CustomAnimator": {}, "AnimatorEventsController": {},
                    "SkeletonAnimatorForTallivar": { "skeleton": ")" +
               std::string(skeleton) + R"(" },
                    "children": [ { "name": "Picture", "FigurePart": {} } ] },
                  { "name": "Hurt", "BattleObjectManager": { "bodyList": [ { "battleTrigger": "." } ] },
                    "Collider": { "shape": "Sphere", "volume": true }, "BattleObjectTrigger": {}, "BeDamagedBattleComponent": {} })";
    }

    struct Recipe {
        std::string tags = R"(["Enemy"])";
        int row = sighRow;
        Vec3 position;
        std::string components;  // additional components of the root, each followed by a comma
        std::string children;    // additional child objects, each followed by a comma
        std::string root = "CharacterTotalController";
        std::string body = BodyParts();
    };

    static Character& Make(const Recipe& recipe) {
        SceneObject& object = Put("{" + recipe.components + '"' + recipe.root + R"(": { "entityTags": )" + recipe.tags + R"( },
            "layer": "Enemy", "ChangeLayer": {}, "Body": { "locks": "Rotation", "usesGravity": false }, "CharacterMotor": {},
            "Collider": { "shape": "Capsule", "radius": 0.4, "height": 2, "centre": [0, 1, 0] }, "CharacterExtraStatus": {},
            "CharacterStatus": { "attackList": ["Player", "Enemy"], "statusID": )" +
                                      std::to_string(recipe.row) + R"( },
            "children": [)" + recipe.children +
                                      recipe.body + "] }",
                                  recipe.position);
        object.Add<CharacterTicker>();
        return object.Need<Character>();
    }
    static Character& Make() { return Make(Recipe{}); }

    static FloatNumeric& Numeric(const Character& who, Stat stat) { return *who.status->GetStatusByType(stat); }
    static void Set(const Character& who, Stat stat, float value) {
        Numeric(who, stat).SetBaseValue(value);
        Numeric(who, stat).Calculation();
    }

    void Frames(int count) {
        while (count-- > 0) engine.Step();
    }

    Trace trace;
    Engine engine;
};

}  // namespace tallivar
