/*
 * Writes pieces of JavaScript from what the developer picks: include lines, import calls, and
 * identifiers of tables and objects. Commands with a dialog first ask SePuedeEscribir, then run
 * the dialog and pass the finished text to Inserta. Opening an included script goes the other way:
 * the path is read from the line of the cursor and emitted with openScript. The last two methods
 * read the words before the cursor, by positions in bytes, for the object assistant and for the
 * help.
 */
#include "basegui/app/ZCAccesible.h"
#include "basegui/app/ZCAction.h"
#include "core/script/FuncionesScript.h"
#include "core/script/ScriptDeObjeto.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "devgui/pickers/ZCSelectMapObjetoDlg.h"
#include "devgui/pickers/ZCSelectMapTablaDlg.h"
#include "devgui/script/ZCBankDirSelectFileDialog.h"
#include "devgui/script/ZCEditScript.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <Qsci/qsciscintilla.h>

#include <QActionGroup>
#include <QMenu>
#include <QMetaEnum>
#include <QPointer>
#include <QScopeGuard>
#include <QToolBar>
#include <QToolButton>

// What writes JavaScript for the developer.

// Includes

bool ZCEditScript::isIncludeLine(int linea) const { return EsInclude(m_editor->text(linea)); }

void ZCEditScript::onOpenImportedJS()
{
    int linea = 0, columna = 0;
    m_editor->getCursorPosition(&linea, &columna);
    QString senda = GetSendaInclude(m_editor->text(linea));
    // The line of the cursor is not an include.
    if (senda.isEmpty())
        return;
    // A window without a box emits the path with its macros as written.
    if (m_caja)
        m_caja->ResolverMacrosJavaScript_Path(senda);
    emit openScript(senda);
}

void ZCEditScript::onImportJS()
{
    if (!m_caja || !SePuedeEscribir(true))
        return;
    // The dialog runs its own event loop, in which this window may be closed and take the dialog,
    // its child, along. The pointer is then null: the guard deletes nothing, and the test after
    // exec returns before a member is touched. The other dialogs here follow the same pattern.
    const QPointer<ZCBankDirSelectFileDialog> dialogo(new ZCBankDirSelectFileDialog(m_caja, true, this));
    const auto borra = qScopeGuard([&] { delete dialogo; });
    dialogo->m_bPermiteCarpetas = true;
    if (dialogo->exec() != QDialog::Accepted || !dialogo)
        return;
    const QString descripcion = dialogo->GetDescripcionProjectItemSelect();
    // An include goes at the very top, wherever the cursor was.
    m_editor->setCursorPosition(0, 0);
    // Both values go into one call of arg, so a percent sign in the path is not taken for a place
    // to fill. The description, if there is one, follows after a tab as a comment.
    Inserta(QStringLiteral("#include \"%1\"%2\n")
                .arg(dialogo->GetPathItemSelect(),
                     descripcion.isEmpty() ? QString() : QLatin1String("\t// ") + descripcion));
}

// Classes

QToolButton* ZCEditScript::CreaBotonImportar(int icono, const QString& funcion, const QStringList& nombres,
                                             void (ZCEditScript::*slot)(QAction*))
{
    // Joins the entries so that a single connection serves them all; the slot learns the name from
    // the action it receives. The entries themselves belong to the menu.
    auto* grupo = new QActionGroup(this);
    auto* menu = new QMenu(this);
    connect(grupo, &QActionGroup::triggered, this, slot);
    for (const QString& nombre : nombres)
        grupo->addAction(menu->addAction(nombre));
    auto* boton = new QToolButton;
    boton->setPopupMode(QToolButton::InstantPopup);
    boton->setIcon(GetGestorRecursos()->GetIcono(ZCGestorRecursos::EIdIcono(icono), 0));
    NombraSinTexto(boton, funcion);
    boton->setMenu(menu);
    return boton;
}

QToolButton* ZCEditScript::CreateToolButtonImportClass()
{
    return CreaBotonImportar(ZCGestorRecursos::ts_importclass, QStringLiteral("importClass"), getClasesImportables(),
                             &ZCEditScript::onImportClass);
}

QToolButton* ZCEditScript::CreateToolButtonImportApi()
{
    return CreaBotonImportar(ZCGestorRecursos::ts_importapi, QStringLiteral("importApi"), getApisImportables(),
                             &ZCEditScript::onImportApi);
}

void ZCEditScript::ImportaNombre(const QString& funcion, const QAction* accion)
{
    // For importClass and an entry named Abc it writes importClass("Abc"); and a line end.
    // Permission is not asked here: ActualizaAcciones disables the buttons that lead to this.
    if (m_caja)
        Inserta(QStringLiteral("%1(\"%2\");\n").arg(funcion, accion->text()));
}

void ZCEditScript::onImportClass(QAction* pAction) { ImportaNombre(QStringLiteral("importClass"), pAction); }
void ZCEditScript::onImportApi(QAction* pAction) { ImportaNombre(QStringLiteral("importApi"), pAction); }

// Objects

void ZCEditScript::onAsistenteTablas()
{
    if (!SePuedeEscribir(true))
        return;
    const QPointer<ZCSelectMapTablaDlg> dialogo(new ZCSelectMapTablaDlg(m_caja, m_toolBar->widgetForAction(m_tablas)));
    const auto borra = qScopeGuard([&] { delete dialogo; });
    // No line end is added, since the identifier is usually one part of an expression.
    if (dialogo->exec() == QDialog::Accepted && dialogo)
        Inserta(QStringLiteral("\"%1\"").arg(dialogo->GetIdObjetoSelect()));
}

void ZCEditScript::onIdRefObjeto()
{
    if (!SePuedeEscribir(true))
        return;
    const QPointer<ZCSelectMapObjetoDlg> dialogo(
        new ZCSelectMapObjetoDlg(m_caja, true, m_toolBar->widgetForAction(m_referencia)));
    const auto borra = qScopeGuard([&] { delete dialogo; });
    dialogo->ShowTipoMapObjeto();
    // Only a first proposal: the developer can still change the mark in the dialog.
    if (currentContextNeedTipoMapObjeto())
        dialogo->setCheckedTipoMapObjeto(true);
    if (dialogo->exec() != QDialog::Accepted || !dialogo)
        return;
    // The dialog can be accepted with no object chosen.
    const ZCMapObjeto* objeto = dialogo->GetMapObjetoSelect();
    if (!objeto)
        return;
    // An object inside another is written with its own identifier, one without a parent with its
    // reference for scripts.
    const QString id =
        objeto->GetObjetoPadre() ? objeto->GetIdentificador().GetTexto() : objeto->GetIdRefForJavaScript();
    if (!dialogo->CheckedTipoMapObjeto()) {
        Inserta(QStringLiteral("\"%1\"").arg(id));
        return;
    }
    // The name of the type is looked up in the enum that scripts see, so the two cannot differ. A
    // type missing from that enum gives null and is written as a question mark.
    const QMetaObject& clase = ZCInfoObjectForScript::staticMetaObject;
    const char* tipo = clase.enumerator(clase.indexOfEnumerator("ObjectType")).valueToKey(objeto->GetTipo());
    Inserta(QStringLiteral("ZObjectInfo.%1, \"%2\"").arg(QString::fromLatin1(tipo ? tipo : "?"), id));
}

// The words before the cursor

QStringList ZCEditScript::extractContextAt(int posicion) const
{
    const auto caracter = [this](int i) { return char(m_editor->SendScintilla(QsciScintilla::SCI_GETCHARAT, i)); };
    // Moves to the end of the word, because apiContext reads backwards. With the cursor inside
    // quit in theApp.quit, the result is theApp and quit, not a cut word. Past the end of the text
    // Scintilla returns 0, which stops the loop.
    while (caracter(posicion) != 0 && m_editor->isWordCharacter(caracter(posicion)))
        ++posicion;
    int inicio = 0, ultima = 0;
    return m_editor->apiContext(posicion, inicio, ultima);
}

bool ZCEditScript::currentContextNeedTipoMapObjeto() const
{
    // Starts at the byte before the cursor and goes back over spaces and opening brackets. After
    // theMainWindow.addDataView( it stops on the final w, and the context is the two words wanted.
    // After a first argument and a comma it stops at the comma, so the type is not proposed.
    int posicion = int(m_editor->SendScintilla(QsciScintilla::SCI_GETCURRENTPOS)) - 1;
    const auto seSalta = [this](int i) {
        const char c = i < 0 ? '\0' : char(m_editor->SendScintilla(QsciScintilla::SCI_GETCHARAT, i));
        return c == ' ' || c == '(';
    };
    while (seSalta(posicion))
        --posicion;
    // At the start of the text the position is -1, which is raised to 0.
    const QStringList palabras = extractContextAt(qMax(0, posicion));
    return palabras.value(0) == QLatin1String("theMainWindow") && palabras.value(1) == QLatin1String("addDataView");
}
