#pragma once

#include "basegui/editors/ZCTecleado.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/session/records/ValorTecleado.h"

#include <QAbstractSpinBox>
#include <QLineEdit>

// What the rows of several types share.

template<class W>
W* EditorDe(const ControlDeFormulario& c)
{
    return static_cast<W*>(c.editor.data());
}
template<class W>
W* WidgetDe(const ControlDeFormulario& c)
{
    return static_cast<W*>(c.widget.data());
}

template<class W>
QWidget* CreaWidget(ZCPVControlFormulario& f, ControlDeFormulario&)
{
    return new W(&f);
}

/// The editor alone or, when the control has a button with a menu, inside one that shows it.
template<class Solo, class ConBoton>
QWidget* CreaEditor(ZCPVControlFormulario& f, ControlDeFormulario& c, const char* signal, const char* slot)
{
    QWidget* widget;
    if (GetTipoMenuBotonControl(c.objeto) == btnNinguno) {
        widget = new Solo(&f);
        c.editor = widget;
    } else {
        auto* conBoton = new ConBoton(&f);
        f.CreaMenuBoton(c.objeto, conBoton);
        widget = conBoton;
        c.editor = conBoton->GetWidget();
    }
    QObject::connect(c.editor, signal, &f, slot);
    return widget;
}

/// Only when it changes.
template<class W>
void SoloLectura(W* editor, bool solo)
{
    if (editor->isReadOnly() != solo)
        editor->setReadOnly(solo);
}
inline void SoloLecturaTecleado(ZCPVControlFormulario&, ControlDeFormulario& c, bool solo)
{
    SoloLectura(EditorDe<QAbstractSpinBox>(c), solo);
}

inline QVariant TextoDe(ZCPVControlFormulario& f, const ControlDeFormulario& c) { return f.GetTextoControl(c.objeto); }
/// Of files and addresses, for which a name does not serve.
inline QVariant DireccionDe(ZCPVControlFormulario& f, const ControlDeFormulario& c)
{
    return f.HayContenidoControl(c.objeto) ? f.GetTextoControl(c.objeto) : QString();
}
/// A long text is read from its beginning.
inline void PonTextoDeLinea(ControlDeFormulario& c, const QVariant& texto)
{
    auto* linea = EditorDe<QLineEdit>(c);
    linea->setText(texto.toString());
    if (!SeEscribeEn(linea))
        linea->setCursorPosition(0);
}
/// As a plain number, so that the same value always reads the same.
inline QVariant EnteroDe(ZCPVControlFormulario& f, const ControlDeFormulario& c)
{
    return f.GetResultContenidoControl(c.objeto).GetValor().toInt32();
}
inline QVariant RealDe(ZCPVControlFormulario& f, const ControlDeFormulario& c)
{
    return f.GetResultContenidoControl(c.objeto).GetValor().toDouble();
}
inline void EscribeNumero(ZCPVControlFormulario& f, ControlDeFormulario& c, const QVariant& valor)
{
    f.ControlToFicha(c.objeto, ZCDato(valor.toInt()));
}
inline void EscribeTexto(ZCPVControlFormulario& f, ControlDeFormulario& c, const QVariant& valor)
{
    ZCDato escrito(valor.toString());
    HazValorDeCampo(f.GetMapEscritoControl(c.objeto), escrito, EEscribe::persona, c.valor.toString());
    f.ControlToFicha(c.objeto, escrito);
}
