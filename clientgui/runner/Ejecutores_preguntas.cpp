/*
 * Puts a run's questions to its user in modal dialogs: yes or no, a file or a folder, or a value
 * for a variable. Each instruction reads its parameters from the step, opens its dialog while an
 * EnDialogo object lives, and writes the answer back once that object is gone. For a variable, the
 * current value is read first and one of four functions asks for it, according to the type of
 * data. Numbers, dates and times share one editor dialog, while texts have a loop of their own.
 * The object at the end ties each instruction code to its function.
 */
#include "basegui/editors/ZDateEdit.h"
#include "basegui/editors/ZNumberSpinBox.h"
#include "basegui/editors/ZTimeEdit.h"
#include "clientgui/session/records/TextoVisible.h"
#include "clientgui/session/records/ValorTecleado.h"
#include "core/kinds/Variable.h"
#include "core/process/CursorNormal.h"
#include "core/process/Ejecutores.h"
#include "core/process/LoContestado.h"
#include "core/process/PerdidasDeRun.h"
#include "core/records/ValorCampo.h"

#include <QApplication>
#include <QDialogButtonBox>
#include <QFileDialog>
#include <QInputDialog>
#include <QLabel>
#include <QMessageBox>
#include <QVBoxLayout>

// What a run asks its user, where there is one to ask.

namespace {

// The context has to be the one that the QT_TRANSLATE_NOOP marks below give; with another, the
// lookup would miss and the text would appear untranslated.
QString TextoDialogo(const char* texto) { return QCoreApplication::translate("ZCProcesador", texto); }

/// The text of an optional formula.
QString TextoOpcional(const ZCPaso& paso, int n) { return paso.vacio(n) ? QString() : paso.valor(n).GetTexto(); }

void PreguntaSiNo(ZCPaso& paso)
{
    const QString pregunta = paso.valor(1).GetTexto(), titulo = TextoOpcional(paso, 3);
    // Stays false unless Yes is pressed, so closing the box counts as a no.
    bool si = false;
    {
        const EnDialogo enDialogo(paso.procesador);
        si = QMessageBox::question(paso.principal().m_pParentWidget, titulo, pregunta) == QMessageBox::Yes;
    }
    paso.escribe(2, si);
}

void EscribeSeleccion(ZCPaso& paso, const QString& ruta)
{
    // After a cancel parameter 1 keeps what it had, and only parameter 2 says that nothing was
    // chosen.
    if (!ruta.isEmpty())
        paso.escribe(1, ruta);
    paso.escribe(2, !ruta.isEmpty());
}

void VentanaSeleccionFichero(ZCPaso& paso)
{
    // Both formulas are worked out before the dialog opens; one left out gives an empty string,
    // which for Qt means no filter or no particular folder to start in.
    const QString filtro = TextoOpcional(paso, 3), inicio = TextoOpcional(paso, 4);
    QString ruta;
    {
        const EnDialogo enDialogo(paso.procesador);
        ruta = QFileDialog::getOpenFileName(QApplication::activeWindow(),
                                            TextoDialogo(QT_TRANSLATE_NOOP("ZCProcesador", "Seleccionar fichero")),
                                            inicio, filtro);
    }
    EscribeSeleccion(paso, ruta);
}

void VentanaSeleccionDirectorio(ZCPaso& paso)
{
    const QString inicio = TextoOpcional(paso, 3);
    QString ruta;
    {
        const EnDialogo enDialogo(paso.procesador);
        ruta = QFileDialog::getExistingDirectory(
            QApplication::activeWindow(), TextoDialogo(QT_TRANSLATE_NOOP("ZCProcesador", "Seleccionar directorio")),
            inicio);
    }
    EscribeSeleccion(paso, ruta);
}

// One question for each type of data. They answer whether the user has accepted, and change the value only when what he
// leaves is not what he was shown.

struct PreguntaDato
{
    // Window title, and the label shown beside or above the editor.
    QString titulo, descripcion;
    const ZCMapObjeto* variable; ///< its declaration
};

/// Shows an editor until there is a value in it; `vacio` tells whether nothing stands there.
template<class Editor>
bool PideEnEditor(const PreguntaDato& pregunta, Editor& editor, bool (Editor::*vacio)() const)
{
    // The dialog lives on the stack and exec() does not return until it closes, so the lambda
    // below may hold everything by reference.
    QDialog dialogo(QApplication::activeWindow());
    dialogo.setWindowTitle(pregunta.titulo);
    auto* etiqueta = new QLabel(pregunta.descripcion);
    etiqueta->setBuddy(&editor);
    etiqueta->setSizePolicy(QSizePolicy::Minimum, QSizePolicy::Fixed);
    auto* botones = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
    QObject::connect(botones, &QDialogButtonBox::rejected, &dialogo, &QDialog::reject);
    QObject::connect(botones, &QDialogButtonBox::accepted, &dialogo, [&] {
        // OK closes the dialog only when the editor has no complaint and is not empty. Otherwise
        // the user is told the editor's own reason, or that the value is missing, and goes back to
        // the editor with what he wrote still there.
        const QString motivo = editor.GetMotivo();
        if (motivo.isEmpty() && !(editor.*vacio)()) {
            dialogo.accept();
            return;
        }
        QMessageBox::warning(
            &dialogo, pregunta.titulo,
            motivo.isEmpty() ? TextoDialogo(QT_TRANSLATE_NOOP("ZCProcesador", "Falta el dato. Escríbalo, o cancele."))
                             : motivo);
        editor.setFocus();
    });
    auto* todo = new QVBoxLayout(&dialogo);
    todo->addWidget(etiqueta);
    todo->addWidget(&editor);
    todo->addWidget(botones);
    // The dialog keeps to the size that its contents ask for, and the user can't resize it.
    todo->setSizeConstraint(QLayout::SetFixedSize);
    editor.setFocus();
    editor.selectAll();
    const bool aceptado = dialogo.exec() == QDialog::Accepted;
    // The layout made the editor a child of the dialog, but it is a local variable of the caller.
    // Left there, the dialog's destructor would delete an object that lives on the stack.
    editor.setParent(nullptr); // the caller's
    return aceptado;
}

bool PideNumero(const PreguntaDato& pregunta, ZCDato& dato)
{
    // Without a numeric variable to go by, the editor takes six decimals and both signs. The limit
    // is a text of 34 nines, more digits than a double or a 64-bit integer could hold exactly.
    constexpr int decimalesSinVariable = 6, cifras = 34;
    const bool numerica = pregunta.variable && GetTipoVariable(pregunta.variable) == tvNumerico;
    const QString maximo(cifras, QLatin1Char('9'));
    ZNumberSpinBox editor;
    editor.setDecimals(numerica ? GetDecimalesVariable(pregunta.variable) : decimalesSinVariable);
    // Only a numeric variable declared without sign starts at 0; in the other cases the minimum is
    // the maximum with a minus before it.
    editor.setRangeText(!numerica || GetSignoVariable(pregunta.variable) ? '-' + maximo : QStringLiteral("0"), maximo);
    editor.setValueText(dato.GetValor().toString());
    // Read back from the editor, since its decimals may show less than the value has. If 2.345
    // stands in a variable of two decimals and the user accepts without typing, both texts are
    // equal and 2.345 stays whole.
    const QString mostrado = editor.valueText();
    if (!PideEnEditor(pregunta, editor, &ZNumberSpinBox::isEmpty))
        return false;
    // The number goes over as text and never through a double, which would lose digits.
    if (editor.valueText() != mostrado)
        dato.SetValor(ZCDecimal(editor.valueText().toLatin1().constData()));
    return true;
}

bool PideTexto(const PreguntaDato& pregunta, ZCDato& dato)
{
    QInputDialog dialogo(QApplication::activeWindow());
    dialogo.setWindowTitle(pregunta.titulo);
    dialogo.setLabelText(pregunta.descripcion);
    // The variable's declaration takes part in how the text is offered, so the comparison below is
    // with the text in the dialog and not with the value itself.
    dialogo.setTextValue(TextoParaTeclear(pregunta.variable, TextoVisible(dato)));
    const QString mostrado = dialogo.textValue();
    // The same dialog is opened again after a refusal, so the user corrects his text instead of
    // writing it anew. Only an accepted text or a cancel leaves the loop.
    while (dialogo.exec() == QDialog::Accepted) {
        ZCDato escrito(dialogo.textValue());
        const bool cambiado = dialogo.textValue() != mostrado;
        // A text left as it was is not checked, so an old value that the field would now refuse
        // can still be accepted.
        const QString motivo =
            cambiado ? HazValorDeCampo(pregunta.variable, escrito, EEscribe::persona, mostrado) : QString();
        if (motivo.isEmpty()) {
            if (cambiado)
                dato = escrito;
            return true;
        }
        QMessageBox::warning(QApplication::activeWindow(), pregunta.titulo, motivo);
    }
    return false;
}

bool PideFecha(const PreguntaDato& pregunta, ZCDato& dato)
{
    const QDate antes = dato.GetFecha();
    ZDateEdit editor;
    editor.setCalendarPopup(true);
    // Without a valid date today is offered. The comparison below is with the old date and not
    // with the one shown, so accepting that offer counts as a change and today is stored.
    editor.setDate(antes.isValid() ? antes : QDate::currentDate());
    // The type is given by hand because isNull belongs to the base class: the editor and the
    // member pointer would otherwise lead to two different types and the call would not compile.
    if (!PideEnEditor<ZCEditFechaHora>(pregunta, editor, &ZCEditFechaHora::isNull))
        return false;
    if (editor.date() != antes)
        dato = ConLaOtraMitad(editor.date(), dato);
    return true;
}

bool PideHora(const PreguntaDato& pregunta, ZCDato& dato)
{
    const QTime antes = dato.GetHora();
    ZTimeEdit editor;
    editor.setTime(antes.isNull() ? QTime::currentTime() : antes);
    // Taken from the editor, so that whatever it doesn't keep of the old time is not mistaken for
    // a change. With no old time the value is stored even when the hour offered is accepted
    // untouched.
    const QTime mostrada = editor.time();
    if (!PideEnEditor<ZCEditFechaHora>(pregunta, editor, &ZCEditFechaHora::isNull))
        return false;
    if (antes.isNull() || editor.time() != mostrada)
        dato = ConLaOtraMitad(editor.time(), dato);
    return true;
}

// Parameters: 1 the description, 2 the variable, 3 the type of data, 4 an optional title, 5
// whether the user accepted. When the variable can't be read, nothing is asked and parameter 5 is
// not written.
void PedirDato(ZCPaso& paso)
{
    using Pide = bool (*)(const PreguntaDato&, ZCDato&);
    // The order is that of parameter 3: 0 asks for a number, 1 a text, 2 a date and 3 a time. Any
    // other value opens no dialog and answers false.
    constexpr Pide tipos[] = {PideNumero, PideTexto, PideFecha, PideHora};

    const QString descripcion = paso.valor(1).GetTexto();
    const QString titulo =
        paso.vacio(4) ? TextoDialogo(QT_TRANSLATE_NOOP("ZCProcesador", "Introducir dato")) : paso.valor(4).GetTexto();
    ZCDato dato;
    const ZCRunVariables* variables = paso.procesador.m_pRunVariables;
    if (!variables || !variables->LeeDato(paso.id(2), dato))
        return;
    const int tipo = paso.eleccion(3);
    bool aceptado = false;
    if (tipo >= 0 && tipo < int(std::size(tipos))) {
        const EnDialogo enDialogo(paso.procesador);
        // Copied before Toma is handed the value, so that the comparison below is with what the
        // variable held, whatever Toma or the user does to it.
        const ZCDato antes = dato;
        LoContestado::Toma(paso.procesador, dato);
        aceptado =
            tipos[tipo]({titulo, descripcion, paso.principal().m_pMOMain->GetObjeto(moVariable, paso.id(2))}, dato);
        // A cancel and an unchanged value are both noted as no answer.
        LoContestado::Anota(paso.procesador, aceptado && dato != antes ? std::optional(dato) : std::nullopt);
    }
    if (aceptado) {
        if (dato.GetTipo() == ZCDato::Texto)
            PerdidasDeRun::AnotaTecleado(dato.GetTexto());
        paso.escribe(2, dato);
    }
    paso.escribe(5, aceptado);
}

const RegistraEjecutores preguntas({{ejSoloCliente, ciPedirDato, PedirDato},
                                    {ejSoloCliente, ciVentanaSeleccionFichero, VentanaSeleccionFichero},
                                    {ejSoloCliente, ciVentanaSeleccionDirectorio, VentanaSeleccionDirectorio},
                                    {ejSoloCliente, ciPregunta, PreguntaSiNo}});

} // namespace
