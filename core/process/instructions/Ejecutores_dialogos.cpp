#include "core/process/Ejecutores.h"

#include "core/kinds/Variable.h"
#include "core/process/CursorNormal.h"

#include <QApplication>
#include <QDateEdit>
#include <QDialogButtonBox>
#include <QFileDialog>
#include <QInputDialog>
#include <QLabel>
#include <QMessageBox>
#include <QRegularExpression>
#include <QVBoxLayout>

// What a run asks its user. Where nobody can be asked nothing happens, and the variables keep their values.

namespace {

QString TextoDialogo(const char* texto) { return QCoreApplication::translate("ZCProcesador", texto); }

/// The text of an optional formula.
QString TextoOpcional(const ZCPaso& paso, int n) { return paso.vacio(n) ? QString() : paso.valor(n).GetTexto(); }

void PreguntaSiNo(ZCPaso& paso)
{
    const QString pregunta = paso.valor(1).GetTexto(), titulo = TextoOpcional(paso, 3);
    bool si = false;
    {
        const EnDialogo enDialogo(paso.procesador);
        si = QMessageBox::question(paso.principal().m_pParentWidget, titulo, pregunta) == QMessageBox::Yes;
    }
    paso.escribe(2, si);
}

void EscribeSeleccion(ZCPaso& paso, const QString& ruta)
{
    if (!ruta.isEmpty())
        paso.escribe(1, ruta);
    paso.escribe(2, !ruta.isEmpty());
}

void VentanaSeleccionFichero(ZCPaso& paso)
{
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
// leaves is not what he was shown: a number has more digits than a `double`.

struct PreguntaDato
{
    QString titulo, descripcion;
    const ZCMapObjeto* variable; ///< its declaration
};

/// As people write it in their language: separators of thousands count only where thousands end.
bool LeeRespuesta(const QString& escrito, int decimales, bool conSigno, ZCDecimal& numero)
{
    const QLocale idioma;
    const auto signo = [](QChar c) { return QRegularExpression::escape(QString(c)); };
    const QRegularExpression forma(QStringLiteral("^(%1)((?:[1-9]\\d{0,2}(?:%2\\d{3})+)|\\d*)(?:%3(\\d{0,%4}))?$")
                                       .arg(conSigno ? "[+-]?" : "\\+?", signo(idioma.groupSeparator()),
                                            signo(idioma.decimalPoint()), QString::number(decimales)));
    const QRegularExpressionMatch partes = forma.match(escrito.trimmed());
    const QString entero = partes.captured(2).remove(idioma.groupSeparator()), decimal = partes.captured(3);
    const QString llano = partes.captured(1) + '0' + entero + (decimal.isEmpty() ? decimal : '.' + decimal);
    numero = ZCDecimal(llano.toLatin1().constData());
    return partes.hasMatch() && !(entero + decimal).isEmpty();
}

bool PideNumero(const PreguntaDato& pregunta, ZCDato& dato)
{
    constexpr int decimalesSinVariable = 6;
    const bool numerica = pregunta.variable && GetTipoVariable(pregunta.variable) == tvNumerico;
    const int decimales = numerica ? GetDecimalesVariable(pregunta.variable) : decimalesSinVariable;
    const QString mostrado = dato.GetValor().toString().replace('.', QLocale().decimalPoint());
    QString escrito = mostrado;
    for (;;) {
        QInputDialog dialogo(QApplication::activeWindow());
        dialogo.setWindowTitle(pregunta.titulo);
        dialogo.setLabelText(pregunta.descripcion);
        dialogo.setTextValue(escrito);
        if (dialogo.exec() != QDialog::Accepted)
            return false;
        escrito = dialogo.textValue();
        ZCDecimal numero;
        if (escrito == mostrado)
            return true;
        if (LeeRespuesta(escrito, decimales, !numerica || GetSignoVariable(pregunta.variable), numero)) {
            dato.SetValor(numero);
            return true;
        }
        // It stays, for who typed it to correct.
        QMessageBox::warning(QApplication::activeWindow(), pregunta.titulo,
                             TextoDialogo(QT_TRANSLATE_NOOP("ZCProcesador", "\"%1\" no es un número con %2 decimales "
                                                                            "como mucho."))
                                 .arg(escrito, QString::number(decimales)));
    }
}

bool PideTexto(const PreguntaDato& pregunta, ZCDato& dato)
{
    QInputDialog dialogo(QApplication::activeWindow());
    dialogo.setWindowTitle(pregunta.titulo);
    dialogo.setLabelText(pregunta.descripcion);
    dialogo.setTextValue(dato.GetTexto());
    const QString mostrado = dialogo.textValue();
    if (dialogo.exec() != QDialog::Accepted)
        return false;
    if (dialogo.textValue() != mostrado)
        dato.SetTexto(dialogo.textValue());
    return true;
}

bool PideEnEditor(const PreguntaDato& pregunta, QDateTimeEdit* editor)
{
    QDialog dialogo(QApplication::activeWindow());
    dialogo.setWindowTitle(pregunta.titulo);
    auto* etiqueta = new QLabel(pregunta.descripcion);
    etiqueta->setBuddy(editor);
    etiqueta->setSizePolicy(QSizePolicy::Minimum, QSizePolicy::Fixed);
    auto* botones = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
    QObject::connect(botones, &QDialogButtonBox::accepted, &dialogo, &QDialog::accept);
    QObject::connect(botones, &QDialogButtonBox::rejected, &dialogo, &QDialog::reject);
    auto* todo = new QVBoxLayout(&dialogo);
    todo->addWidget(etiqueta);
    todo->addWidget(editor);
    todo->addWidget(botones);
    todo->setSizeConstraint(QLayout::SetFixedSize);
    const bool aceptado = dialogo.exec() == QDialog::Accepted;
    editor->setParent(nullptr); // the caller's
    return aceptado;
}

bool PideFecha(const PreguntaDato& pregunta, ZCDato& dato)
{
    const QDate antes = dato.GetFecha();
    QDateEdit editor(antes.isValid() ? antes : QDate::currentDate());
    if (!PideEnEditor(pregunta, &editor))
        return false;
    if (editor.date() != antes)
        dato.SetFecha(editor.date());
    return true;
}

bool PideHora(const PreguntaDato& pregunta, ZCDato& dato)
{
    const QTime antes = dato.GetHora();
    QTimeEdit editor(antes.isNull() ? QTime::currentTime() : antes);
    const QTime mostrada = editor.time();
    if (!PideEnEditor(pregunta, &editor))
        return false;
    if (antes.isNull() || editor.time() != mostrada)
        dato.SetHora(editor.time());
    return true;
}

void PedirDato(ZCPaso& paso)
{
    using Pide = bool (*)(const PreguntaDato&, ZCDato&);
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
        aceptado =
            tipos[tipo]({titulo, descripcion, paso.principal().m_pMOMain->GetObjeto(moVariable, paso.id(2))}, dato);
    }
    if (aceptado)
        paso.escribe(2, dato);
    paso.escribe(5, aceptado);
}

void EmitirSonido(ZCPaso&)
{
    if (auto* programa = qobject_cast<QApplication*>(QCoreApplication::instance()))
        QMetaObject::invokeMethod(programa, [] { QApplication::beep(); });
}

/// The windows are asked to close first. One that keeps what its user has not saved keeps the program.
void TerminaPrograma(int codigo)
{
    if (qobject_cast<QApplication*>(QCoreApplication::instance())) {
        // The last one would end the program with a code of its own.
        const bool acababa = QApplication::quitOnLastWindowClosed();
        QApplication::setQuitOnLastWindowClosed(false);
        QApplication::closeAllWindows();
        QApplication::setQuitOnLastWindowClosed(acababa);
        const QWidgetList ventanas = QApplication::topLevelWidgets();
        if (std::any_of(ventanas.begin(), ventanas.end(), [](const QWidget* ventana) { return ventana->isVisible(); }))
            return;
    }
    QCoreApplication::exit(codigo);
}

void AplicacionSalir(ZCPaso& paso)
{
    const ZCDato valor = paso.valor(1);
    ZCProcesador& principal = paso.principal();
    principal.m_bRetorno = false;
    principal.m_datoRetorno = valor;
    principal.m_bFinalizar = true;
    if (QCoreApplication* programa = QCoreApplication::instance()) {
        const int codigo = valor.GetValor().toInt32();
        QMetaObject::invokeMethod(
            programa, [codigo] { TerminaPrograma(codigo); }, Qt::QueuedConnection);
    }
}

} // namespace

QVector<FilaEjecutor> EjecutoresDialogos()
{
    return {{ejSoloCliente, ciPedirDato, PedirDato},
            {ejSoloCliente, ciVentanaSeleccionFichero, VentanaSeleccionFichero},
            {ejSoloCliente, ciVentanaSeleccionDirectorio, VentanaSeleccionDirectorio},
            {ejSoloCliente, ciEmitirSonido, EmitirSonido},
            {ejSoloCliente, ciPregunta, PreguntaSiNo},
            {ejSoloCliente, ciAplicacionSalir, AplicacionSalir}};
}
