#pragma once

namespace Qtitan {

// What callers pass on as numbers.

enum GridViewType { TableView = 1, BandedTableView = 2 };
enum GridGroupRowStyle { PlainGroupRow = 0, StripGroupRow = 1 };
enum GridLinesStyle { LinesNone = 0, LinesBoth, LinesHorizontal, LinesVertical };
enum ColumnFixedKind { FixedNone = 0, FixedLeft, FixedRight };
enum IconApperance { IconNone = 0, IconOnly, IconLeft, IconRight };
enum GridGroupSummaryPlace { SummaryHidden = 0, SummaryBelowGroup = 3 };
enum GridSummaryType {
    SummaryNone = 0,
    SummarySum = 1,
    SummaryMinimum = 2,
    SummaryMaximum = 4,
    SummaryCount = 8,
    SummaryAverage = 16,
    SummaryAll = 31
};
enum GridSelectionPolicy { SelectRows = 1, SelectCells = 2 };
enum GridHit { HitNone = 0, HitHeader = 1, HitCell = 2, HitGroupBox = 3, HitFooter = 4, HitGroup = 6 };

/// When an editor opens.
enum GridActivation {
    ClickNoFocused = 0x1,
    ClickFocused = 0x2,
    MousePressNoFocused = 0x4,
    MousePressFocused = 0x8,
    DblClickNoFocused = 0x10,
    DblClickFocused = 0x20,
    KeyboardFocus = 0x40,
    KeyPress = 0x80,
    EnterKey = 0x100,
    F2Key = 0x200,
    EatingKeyEvents = 0x400, ///< the key that opens an editor does not reach it
    EatingMouseEvents = 0x800,
    DefaultActivation = 0x330
};

enum GridEditorType {
    EditorAuto = 0, ///< by the value
    EditorString,
    EditorMemo,
    EditorMemoChoice,
    EditorNumeric,
    EditorCheckBox,
    EditorComboBox,
    EditorTable,
    EditorDateTime,
    EditorTime,
    EditorDate,
    EditorPicture,
    EditorPictureChoice,
    EditorDelegate
};

/// The summary for a kind of sum as solutions store it.
inline int ConvertToQtitanSummaryType(int suma) { return suma >= 1 && suma <= 5 ? 1 << (suma - 1) : SummaryNone; }

} // namespace Qtitan
