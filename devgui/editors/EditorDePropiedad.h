#pragma once

#include "core/model/emi.h"

class QVariant;
class QWidget;
class ZCMapDelegate;
struct CeldaPropiedad;

/// How the value of a property gets into an editor, and back. All null for what nobody edits in a cell.
struct EditorDePropiedad
{
    /// `foco` receives the widget that the keys go to.
    QWidget* (*crea)(const ZCMapDelegate&, const CeldaPropiedad&, QWidget* padre, QWidget** foco) = nullptr;
    void (*pon)(const ZCMapDelegate&, const CeldaPropiedad&, QWidget* editor, const QVariant&) = nullptr;
    /// Invalid when nothing has been chosen.
    QVariant (*lee)(QWidget* editor) = nullptr;

    static EditorDePropiedad De(EPropiedadComun);
    static EditorDePropiedad De(EMITipoDeDato);
    /// By the kind of editor, where that says more than the type of the value.
    static EditorDePropiedad De(const CeldaPropiedad&);
};
