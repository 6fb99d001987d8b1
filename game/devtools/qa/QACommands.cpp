/*
 * Turns a typed line into a call of one of the tester commands and collects the text it answers
 * with. ExecuteQACommand splits the line at spaces, looks up the first word in a table and runs
 * the command with a QACall, which holds the remaining words, the answer and the QA controller.
 * The commands check their arguments through QACall and throw a Refusal to stop. The answer counts
 * as a success only if the command returns normally, and lines written before an exception stay in
 * it.
 */
#include "game/devtools/qa/QACommands.h"

#include <algorithm>
#include <span>
#include <stdexcept>

#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"
#include "game/battle/Needs.h"
#include "game/common/geometry/Ground.h"
#include "game/common/text/Text.h"
#include "game/run/VSBattleManager.h"
#include "game/run/VSQAController.h"
#include "game/run/warmup/BattleExitDiagnostics.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/state/progress/goods/GeneralRewardManager.h"
#include "game/ui/battle/hud/UI_View_Battle.h"
#include "game/world/rooms/RoomCreateForm.h"

namespace tallivar {

namespace {

// Thrown for invalid arguments, with the message to show.
struct Refusal {
    // The struct isn't a std::exception, so ExecuteQACommand can tell a refused command from one
    // that failed while running.
    std::string line;
};

// A command while it runs: its arguments and its output.
struct QACall {
    // Text from outside goes in as a value and not as the pattern, because braces in it could be
    // taken for placeholders.
    void Say(std::string_view pattern, const auto&... values) { answer.lines.push_back(Format(pattern, values...)); }

    // Reads the first `count` arguments and ignores further ones. Too few arguments give the usage
    // text, and a word that isn't a number gives an error. The commands call this before they act,
    // so a refused line changes nothing in the game.
    template <size_t count>
    std::array<int, count> Integers(std::string_view usage) const {
        if (arguments.size() < count) throw Refusal{std::string(usage)};
        std::array<int, count> numbers;
        for (size_t index = 0; index < count; ++index) {
            const std::optional<int> number = TryToInt32(arguments[index]);
            if (!number) throw Refusal{"<color=red>参数错误，请输入数字</color>"};  // bad argument, enter a number
            numbers[index] = *number;
        }
        return numbers;
    }

    // Takes exactly "1" or "0" as the first argument. Other spellings such as "01" or "on" are
    // refused.
    bool Switch(std::string_view usage) const {
        if (arguments.empty()) throw Refusal{std::string(usage)};
        if (arguments[0] != "1" && arguments[0] != "0") throw Refusal{"<color=red>参数错误，请输入 1 或 0</color>"};  // enter 1 or 0
        return arguments[0] == "1";
    }

    std::span<const std::string_view> arguments;
    QAAnswer& answer;
    // Looked up anew for each call, even for commands such as /help that don't use it.
    VSQAController& qa = *VSBattleManager::instance()->QaController();
};

// Texts that begin with "用法" (usage) explain a command. The others confirm what it did.

void Cmd_Help(QACall& call);

void Cmd_Invincible(QACall& call) {
    call.qa.IsInvincible = call.Switch("用法: /tgm 1（开启）或 /tgm 0（关闭）");
    call.Say("无敌模式: {0}", call.qa.IsInvincible ? "<color=green>开启</color>" : "<color=red>关闭</color>");
    // UpdateInvincible gets no argument, so the flag has to be set before this call.
    call.qa.UpdateInvincible();
}

void Cmd_AddEnhance(QACall& call) {
    const auto [id, count] = call.Integers<2>("用法: /adde 强化ID 数量");
    call.Say("添加强化: ID={0}, 数量={1}", id, count);
    // "/adde 101 2" calls AddEnhance(101) twice. A count of 0 or less adds nothing.
    for (int added = 0; added < count; ++added) call.qa.AddEnhance(id);
}

void Cmd_KillAll(QACall& call) {
    call.Say("<color=red>执行了消灭所有敌人的指令！</color>");
    call.qa.KillAll();
}

void Cmd_SetWave(QACall& call) {
    const auto [wave] = call.Integers<1>("用法: /setwave 波次");
    call.Say("设置波次: ID={0}", wave);
    call.qa.SetWave(wave);
}

void Cmd_SetWaveTime(QACall& call) {
    const auto [seconds] = call.Integers<1>("用法: /swt 时间");
    call.Say("设置波次时间={0}", seconds);
    call.qa.SetWaveTime(seconds);
}

void Cmd_Suicide(QACall& call) { call.qa.Suicide(); }

void Cmd_AddActiveProp(QACall& call) {
    const auto [id] = call.Integers<1>("用法: /adda 主动道具ID");
    call.Say("添加主动道具: ID={0}", id);
    call.qa.AddActiveProp(id);
}

void Cmd_SetLv(QACall& call) {
    const auto [level] = call.Integers<1>("用法: /setlv 整数");
    call.Say("设置等级为:{0}", level);
    call.qa.SetPlayerLevel(level);
}

void Cmd_SpawnReward(QACall& call) {
    const std::string usage = "用法: /sreward 随机池ID 位置(可选)";
    if (call.arguments.empty()) throw Refusal{usage};
    const std::optional<int> poolId = TryToInt32(call.arguments[0]);
    if (!poolId) throw Refusal{"ID错误，" + usage};  // bad id

    // With nothing but an ID, the position is that of the current room, or a default Vec3 if there
    // is no room. A position given as the second argument has to be written without spaces,
    // because the line was split at them.
    Vec3 position;
    if (const RoomCreateForm* room = VSBattleManager::currentRoom(); room && call.arguments.size() == 1)
        position = room->GetObject().Position();
    if (call.arguments.size() == 2 && !TryParse(call.arguments[1], position)) {
        throw Refusal{"位置无法解析，格式应该为\"(x,y,z)\"，" + usage};  // the position can't be read
    }
    call.qa.CreateEnhanceItemIn(*poolId, position);
}

void Cmd_HideBattleView(QACall& call) {
    const bool hides = call.Switch("用法: /hidebv 1（隐藏Battle）或 /hidebv 0（显示BattleView）");
    call.Say("BattleView: {0}", hides ? "<color=green>隐藏</color>" : "<color=red>显示</color>");
    const auto view = HasBattleView() ? UI_View_Battle::Instance()->ViewParam() : nullptr;
    // Not a Refusal, since the arguments were right. The answer then reports a command that failed
    // while running.
    if (!view) throw std::runtime_error("there is no battle view");
    view->GetObject().SetActive(!hides);
}

void Cmd_OpenShop(QACall& call) { call.qa.OpenShop(); }

void Cmd_AddTrigger(QACall& call) {
    const auto [id, count] = call.Integers<2>("用法: /addtrigger 触发器ID 数量");
    call.Say("添加触发器: ID={0}, 数量={1}", id, count);
    for (int added = 0; added < count; ++added) call.qa.AddTrigger(id);
}

void Cmd_AddToken(QACall& call) {
    const auto [id, count] = call.Integers<2>("用法: /give 代币ID 数量");
    call.Say("添加代币: ID={0}, 数量={1}", id, count);
    // AddReward takes matching lists of types, IDs and counts, so a single token becomes three
    // arrays of one element.
    GeneralRewardManager::AddReward(std::array{StuffType::Token}, std::array{id}, std::array{count}, true);
}

void Cmd_BattleExitDiagnostics(QACall& call) {
    // Without a label, or with a blank one, the snapshot is labelled "QA".
    const bool hasLabel = !call.arguments.empty() && !Trimmed(call.arguments[0]).empty();
    call.Say("{0}", BattleExitDiagnostics::CaptureSnapshot(hasLabel ? call.arguments[0] : "QA").ToLogMessage());
}

struct QACommand {
    std::string_view word;
    void (*run)(QACall&);
    // The help is sorted by this number and not by the order of the table, because that order
    // decides what a shortened name means: "/add" finds /adde, although /adda comes first in the
    // help.
    int placeInHelp;
    std::string_view help;
};

// A shortened name stands for the first command in this list that matches.
constexpr QACommand qaCommands[] = {
    {"/help", Cmd_Help, 3, "显示可用指令"},
    {"/tgm", Cmd_Invincible, 9, "开启或关闭无敌模式。用法:/tgm 1 或 /tgm 0"},
    {"/adde", Cmd_AddEnhance, 2, "添加指定ID的强化。用法: /adde 物品ID 数量"},
    {"/killall", Cmd_KillAll, 4, "杀死当前所有敌人。用法: /killall"},
    {"/setwave", Cmd_SetWave, 5, "设置当前的波次。用法: /setwave 波次"},
    {"/swt", Cmd_SetWaveTime, 6, "设置当前波次的时间。用法:/swt 时间"},
    {"/suicide", Cmd_Suicide, 7, "自杀。用法:/suicide"},
    {"/adda", Cmd_AddActiveProp, 1, "添加指定ID的主动道具。用法: /adda 主动道具ID"},
    {"/setlv", Cmd_SetLv, 8, "设置当前角色的等级。用法:/setlv 等级"},
    {"/sreward", Cmd_SpawnReward, 10,
     "创建一个指定强化池中随机出的强化在指定位置。用法:/sreward id 位置(格式:(x,y,z)可选填，没填则默认为房间原点)"},
    {"/hidebv", Cmd_HideBattleView, 11, "隐藏战斗界面"},
    {"/shop", Cmd_OpenShop, 12, "打开商店界面"},
    {"/addtrigger", Cmd_AddTrigger, 13, "增加触发器，用法:/addtrigger 触发器ID"},
    {"/give", Cmd_AddToken, 14, "给予玩家代币，用法:/give 代币id 数量"},
    {"/bediag", Cmd_BattleExitDiagnostics, 15, "输出战斗退出残留诊断快照。用法:/bediag 标签(可选)"},
};

void Cmd_Help(QACall& call) {
    // Sorts a copy, since the table is constant and its order matters for the search.
    std::vector<QACommand> listed(std::begin(qaCommands), std::end(qaCommands));
    std::ranges::sort(listed, {}, &QACommand::placeInHelp);
    call.Say("<color=cyan>=== 可用指令列表 ===</color>");  // available commands
    for (const QACommand& command : listed) call.Say("<color=yellow>{0}</color> ：{1}", command.word, command.help);
}

// No name is the beginning of another, so a complete name always finds its own command.
const QACommand& CommandBeginningWith(std::string_view word) {
    for (const QACommand& command : qaCommands) {
        // Compares as many letters as were typed, so "/hi" finds /hidebv and "/tgmx" finds
        // nothing. An empty word has to be excluded, as it would match the first command.
        if (!word.empty() && EqualsIgnoringCase(command.word.substr(0, word.size()), word)) return command;
    }
    throw Refusal{Format("<color=red>未知指令: {0}</color>", word)};  // unknown command
}

}  // namespace

QAAnswer ExecuteQACommand(std::string_view input) {
    // The words are views into `input`, so its text has to stay unchanged until the command has
    // returned.
    const std::vector<std::string_view> words = SplitText(Trimmed(input), ' ');
    QAAnswer answer{.succeeded = false};
    QACall call{std::span(words).subspan(1), answer};
    call.Say("> {0}", input);
    try {
        const QACommand& command = CommandBeginningWith(words.front());
        // A name longer than the typed word means that the word was shortened, so the answer tells
        // which command runs.
        if (command.word.size() > words.front().size())
            call.Say("<color=yellow>自动匹配到指令: {0}</color>", command.word);  // completed to
        command.run(call);
        answer.succeeded = true;
    } catch (const Refusal& refusal) {
        call.Say("{0}", refusal.line);
    } catch (const std::exception& error) {
        call.Say("<color=red>指令执行出错: {0}</color>", error.what());  // the command has failed
    }
    return answer;
}

}  // namespace tallivar
