/*
 * Types lists of instructions into the instruction editor window and reads them back for
 * comparison. LeeLineas turns the lines of an owner into plain values, and EscribeLineas enters
 * those values line by line, calling itself for each block. For a parameter it relies on
 * EscribeParametro, which picks the way to enter a value from the widget that has the focus. That
 * focus is the state all of them share, so one Tab too many or too few puts a value in the wrong
 * field.
 */
#pragma once

#include "basegui/editors/ZCComboTree.h"
#include "core/model/ZCFormula.h"
#include "devgui/editors/ZCMapDelegate.h"
#include "devgui/editors/values/ZCMapItemsPropiedadModel.h"
#include "devgui/pickers/ZCCamposTreeModel.h"
#include "devgui/process/ZCMapInstruccionesModel.h"
#include "tests/devgui/process/ListasDeInstrucciones.h"

#include <QComboBox>
#include <QSpinBox>

// Writes lists of instructions with the keyboard alone.

/// Arrows open the branches that lead to it.
inline bool EligeEnArbol(ZCComboTree* lista, const QString& valor, EMITipoDeDato tipo)
{
    // The stored text becomes the type that the model of the tree is searched by: a formula for
    // fields, an identifier for objects.
    const QVariant que = ZCMapDelegate::StringVariableToVariant(valor, tipo);
    Pulsa(Qt::Key_Space); // which brings all that can be chosen
    // The list is told now that its window is active, and not once it is closed: it would take the keyboard then.
    QCoreApplication::processEvents();
    // It stays invalid when the value is not in the tree. No arrow is pressed then, and the result
    // is false.
    QModelIndex buscado;
    if (const auto* campos = qobject_cast<const ZCCamposTreeModel*>(lista->model()))
        campos->GetIndexFromFormula(que.value<ZCFormula>(), buscado, QModelIndex());
    else if (const auto* modelo = qobject_cast<const ZCMapItemsPropiedadModel*>(lista->model()))
        buscado = modelo->GetIndexObjeto(que.value<ZCIdentificadorTotal>().GetMapObjeto());
    const bool hay = buscado.isValid();
    QTreeView* arbol = lista->GetTreeView();
    // The limit ends the walk when the arrows never reach the row.
    for (int i = 0; buscado.isValid() && i < 500; ++i) {
        const QModelIndex actual = arbol->currentIndex();
        if (actual == buscado.siblingAtColumn(actual.column()))
            break;
        // Tells whether the current row is an ancestor of the one sought. Only a closed ancestor
        // is opened, other branches are passed by: for A/B/C it is Right on A, Down to B, Right on
        // B, Down to C.
        bool dentro = false;
        for (QModelIndex padre = buscado.parent(); padre.isValid(); padre = padre.parent())
            dentro = dentro || padre == actual.siblingAtColumn(0);
        QTest::keyClick(arbol, dentro && !arbol->isExpanded(actual) ? Qt::Key_Right : Qt::Key_Down);
    }
    QTest::keyClick(arbol, Qt::Key_Return);
    return hay; // the model is another one by now
}

/// The value of parameter n, in the editor that has the keyboard.
inline bool EscribeParametro(const ZCMapObjeto* linea, int n, const QString& valor)
{
    QWidget* donde = QApplication::focusWidget();
    const EMITipoDeDato tipo = linea->ResuelveTipoDeDatoPropiedad(n);
    // An editable list is left to the code for plain text at the end.
    if (auto* lista = qobject_cast<QComboBox*>(donde); lista && !lista->isEditable()) {
        if (auto* arbol = qobject_cast<ZCComboTree*>(lista))
            return EligeEnArbol(arbol, valor, tipo);
        Pulsa(Qt::Key_Home); // a long list is filled at the first key
        // Choices are compared by their stored value and not by the text shown. With no match the
        // row stays -1, which EligeEnLista refuses.
        int fila = -1;
        for (int i = 0; i < lista->count(); ++i)
            if (ZCMapDelegate::VariantToStringVariable(lista->itemData(i), tipo) == valor)
                fila = i;
        return EligeEnLista(lista, fila);
    }
    if (auto* numero = qobject_cast<QSpinBox*>(donde)) {
        // What is typed replaces the old number instead of joining it. Whether it was accepted is
        // for the caller to see after Tab.
        numero->selectAll();
        Escribe(valor);
        return true;
    }
    // The value is the stored form of a formula; what is typed is the form with the names of
    // boxes.
    QString mostrado = valor;
    if (tipo == tdFormula)
        ZCFormula::CambiaIdCajaPorNombreCaja(valor, mostrado);
    Pulsa(Qt::Key_A, Qt::ControlModifier);
    Escribe(mostrado);
    // The names that go on like this one are no longer offered at the next key, which goes to the editor.
    QCoreApplication::processEvents();
    if (QWidget* ofrecidos = QApplication::activePopupWidget())
        ofrecidos->close();
    return true;
}

/// What a line was, to be written again.
struct LineaEscrita
{
    int comando;
    // Parameter n is at place n - 1.
    QStringList parametros;
    QVector<LineaEscrita> bloque;
};

// Works on copies, so the result outlives the lines it was read from. An owner without a list of
// instructions gives an empty vector, which ends the recursion.
inline QVector<LineaEscrita> LeeLineas(const ZCMapObjeto* dueno)
{
    QVector<LineaEscrita> lineas;
    const ZCSublista* lista = dueno->GetSublista(moInstruccion);
    for (int i = 0; lista && i < lista->size(); ++i) {
        LineaEscrita linea{GetComandoInstruccion(lista->at(i)), {}, LeeLineas(lista->at(i))};
        for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(lista->at(i)); ++n)
            linea.parametros.append(ValorDe(lista->at(i), n));
        lineas.append(linea);
    }
    return lineas;
}

// With hayPrimera the current row is already an empty line, and the first of the lines is written
// there. An empty result means success, other text says what went wrong.
inline QString EscribeLineas(ZCInstruccionesTreeView* arbol, const QVector<LineaEscrita>& lineas, bool hayPrimera)
{
    const auto* modelo = qobject_cast<const ZCMapInstruccionesModel*>(arbol->model());
    for (const LineaEscrita& linea : lineas) {
        if (!hayPrimera)
            Pulsa(Qt::Key_Return, Qt::ControlModifier);
        hayPrimera = false;
        // Persistent, because rows are added to the model before this line is looked for again.
        const QPersistentModelIndex fila(arbol->currentIndex().siblingAtColumn(0));
        Pulsa(Qt::Key_Return);
        auto* comandos = qobject_cast<QComboBox*>(QApplication::focusWidget());
        if (!comandos)
            return QStringLiteral("no keyboard in the panel");
        // Such a line has to be in the clipboard before the call. Its parameters and block are not
        // typed, they come with the paste.
        if (comandos->findData(linea.comando) < 0) {
            // It comes from elsewhere, and takes the place of the new line.
            Pulsa(Qt::Key_Return);
            qobject_cast<ZCMapInstruccionesEditView*>(arbol->window())->Pegar(false);
            Pulsa(Qt::Key_Up);
            Pulsa(Qt::Key_Delete);
            if (GetComandoInstruccion(modelo->GetInstruccion(arbol->currentIndex())) != linea.comando)
                return QStringLiteral("command %1 is not in the clipboard").arg(linea.comando);
            continue;
        }
        if (comandos->currentData().toInt() != linea.comando &&
            !EligeEnLista(comandos, comandos->findData(linea.comando)))
            return QStringLiteral("no command %1").arg(linea.comando);
        Pulsa(Qt::Key_Tab);
        const ZCMapObjeto* o = modelo->GetInstruccion(fila);
        for (int n = 1; n <= linea.parametros.size(); ++n) {
            const QString& valor = linea.parametros.at(n - 1);
            // A value that is already there is not typed, but Tab is pressed all the same, to keep
            // the focus in step with n.
            if (ValorDe(o, n) != valor && !EscribeParametro(o, n, valor)) {
                QStringList ofrecidos;
                const auto* lista = qobject_cast<QComboBox*>(QApplication::focusWidget());
                for (int i = 0; lista && i < lista->count(); ++i)
                    ofrecidos.append(lista->itemText(i));
                return QStringLiteral("%1: parameter %2 is not \"%3\", there is %4")
                    .arg(GetDescripcionComandoInstruccion(o), QString::number(n), valor,
                         ofrecidos.join(QLatin1Char('|')));
            }
            Pulsa(Qt::Key_Tab);
            // Compared only after Tab, since leaving the field is what hands the value over.
            if (ValorDe(o, n) != valor)
                return QStringLiteral("%1: parameter %2 became \"%3\" instead of \"%4\"")
                    .arg(GetDescripcionComandoInstruccion(o), QString::number(n), GetParamInstruccion(o, n), valor);
        }
        Pulsa(Qt::Key_Return);
        if (QApplication::focusWidget() != arbol)
            return QStringLiteral("no way back to the tree");
        if (linea.bloque.isEmpty())
            continue;
        Pulsa(Qt::Key_Down); // the first line of the block is there
        const QString error = EscribeLineas(arbol, linea.bloque, true);
        if (!error.isEmpty())
            return error;
        // Left closes a branch or goes to the parent, so one level can take several presses. It
        // has to end on the line that owns the block, or the next new line would land inside it.
        for (int i = 0; i < 20 && arbol->currentIndex().siblingAtColumn(0) != fila; ++i)
            Pulsa(Qt::Key_Left);
    }
    return {};
}
