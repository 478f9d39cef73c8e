#pragma once

#include "core/kinds/Comun.h"
#include "core/kinds/Instruccion.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/editors/Editores.h"
#include "devgui/process/ZCInstruccionesTreeView.h"
#include "devgui/process/ZCMapInstruccionesEditView.h"
#include "examples/ribera/Solucion.h"

#include <QApplication>
#include <QComboBox>
#include <QtTest>

#include <functional>

// What tests of the lists of instructions share: the lists of the sample solution, what they say, and somebody's keys.

/// Of a list the first choice is what an empty parameter means.
inline QString ValorDe(const ZCMapObjeto* linea, int n)
{
    const QString valor = GetParamInstruccion(linea, n);
    return valor == QLatin1String("0") && linea->ResuelveTipoEditorPropiedad(n) == teLista ? QString() : valor;
}

/// What lines say, whatever they are called.
inline QString TextoDe(const ZCMapObjeto* dueno, const QString& sangria = {})
{
    QString texto;
    const ZCSublista* lineas = dueno->GetSublista(moInstruccion);
    for (int i = 0; lineas && i < lineas->size(); ++i) {
        const ZCMapObjeto* o = lineas->at(i);
        texto += sangria + QString::number(GetComandoInstruccion(o));
        for (int n = 1; n <= 6; ++n)
            texto += QLatin1Char('|') + ValorDe(o, n);
        texto += QLatin1Char('\n') + TextoDe(o, sangria + QLatin1String("  "));
    }
    return texto;
}

/// All lists of the solution that the window edits.
inline QList<ZCMapObjeto*> GetListas(const Solucion& solucion)
{
    QList<ZCMapObjeto*> listas;
    const std::function<void(const ZCContenedorMapObjetos*)> busca = [&](const ZCContenedorMapObjetos* donde) {
        for (EMITipoMapObjeto kind : donde->GetTiposSubcajas()) {
            for (ZCMapObjeto* objeto : *donde->GetSubcaja(kind)) {
                if (objeto->GetNumeroObjetos(moInstruccion) > 0 && kind != moInstruccion && HayEditor(kind) &&
                    GetLenguajeScript(objeto) == 0)
                    listas.append(objeto);
                busca(objeto);
            }
        }
    };
    busca(solucion.datos);
    busca(solucion.aplicacion);
    return listas;
}

inline ZCInstruccionesTreeView* GetArbol(const QWidget& ventana)
{
    return ventana.findChild<ZCInstruccionesTreeView*>();
}

inline std::unique_ptr<ZCMapInstruccionesEditView> Abre(ZCMapObjeto* objeto)
{
    auto ventana = std::make_unique<ZCMapInstruccionesEditView>(objeto);
    ventana->resize(700, 700);
    ventana->show();
    QApplication::setActiveWindow(ventana.get());
    GetArbol(*ventana)->setFocus();
    return ventana;
}

// Keys go to whoever has the keyboard.

inline void Pulsa(int tecla, Qt::KeyboardModifiers modificadores = Qt::NoModifier)
{
    QTest::keyClick(QApplication::focusWidget(), Qt::Key(tecla), modificadores);
}

inline void Escribe(const QString& texto)
{
    for (const QChar& letra : texto) {
        QWidget* donde = QApplication::focusWidget();
        QKeyEvent abajo(QEvent::KeyPress, 0, Qt::NoModifier, letra);
        QKeyEvent arriba(QEvent::KeyRelease, 0, Qt::NoModifier, letra);
        QApplication::sendEvent(donde, &abajo);
        QApplication::sendEvent(donde, &arriba);
    }
}

/// Letters lead near it, arrows with Ctrl to it.
inline bool EligeEnLista(QComboBox* lista, int fila)
{
    if (fila < 0)
        return false;
    Escribe(lista->itemText(fila));
    for (int i = 0; i < lista->count() && lista->currentIndex() != fila; ++i)
        Pulsa(lista->currentIndex() < fila ? Qt::Key_Down : Qt::Key_Up, Qt::ControlModifier);
    return lista->currentIndex() == fila;
}
