#pragma once

class QWidget;
class ZCMainWindowDevelop;

/// The properties of the chosen object. A double click on the name of a property, or its menu, opens what it names; the
/// menu also makes a new object for it to name.
QWidget* CreaPanelInspector(ZCMainWindowDevelop&);
