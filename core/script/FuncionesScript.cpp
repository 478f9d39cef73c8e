/*
 * Gives scripts their dialogs and lets them add classes to their engine by name. Two tables pair
 * names with registering functions: Importa looks a name up and calls its function, and Ofrecidas
 * reads the same tables for the menus of a script editor. Rows that reach out of the run are
 * refused where the current thread may not do so. The two questions, confirm and prompt, pass
 * PuedePreguntar before they open a dialog, while an alert that has no window to stand on turns
 * into a message.
 */
#include "core/script/FuncionesScript.h"

#include "core/connectors/ZCSqlDataBaseRun.h"
#include "core/model/ZCImagen.h"
#include "core/process/PerdidasDeRun.h"
#include "core/process/ZCProcesador.h"
#include "core/protocol/ZUser.h"
#include "core/protocol/ZUserGroup.h"
#include "core/protocol/ZUserGroupList.h"
#include "core/protocol/ZUserList.h"
#include "core/script/PreguntaDeScript.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/script/ZCInfoProjectForScript.h"
#include "core/script/ZCInfoTableObjectForScript.h"
#include "core/script/ZCZintraApplicationObjectForScript.h"
#include "core/script/ZCZintraObjectForScript.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZCZintraRootObjectForScript.h"
#include "core/script/ZNetAccessManager.h"
#include "core/script/ZObjectInstance.h"
#include "core/script/ZRegister.h"
#include "core/script/ZServerAdmin.h"
#include "core/script/ZSysInfo.h"
#include "core/script/files/ZDir.h"
#include "core/script/files/ZFile.h"
#include "core/script/files/ZFileInfo.h"
#include "core/script/files/ZSettings.h"
#include "core/script/files/ZTextFile.h"
#include "core/script/files/ZXmlReader.h"
#include "core/script/files/ZXmlWriter.h"
#include "core/script/net/XMLHttpRequestClass.h"
#include "core/values/Hilos.h"
#include "core/values/ModoBetaTester.h"
#include "core/values/ZCGestorMensajes.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QApplication>
#include <QInputDialog>
#include <QMessageBox>
#include <QScriptContext>
#include <QScriptEngine>

namespace {

// One row of the tables below. Since fuera is false unless stated, a new class that reaches files,
// databases or the network has to set it, or Importa will let every run have it.
struct Importable
{
    const char* nombre;
    bool ofrecida; ///< by a script editor
    void (*registra)(QScriptEngine*);
    bool fuera = false; ///< it reaches out of the run, which must be allowed to
};

// Bundles five registrations into one function, because a row has room for a single pointer.
void RegistraAdminApi(QScriptEngine* motor)
{
    registerZUserClass(motor);
    registerZUserListClass(motor);
    registerZUserGroupClass(motor);
    registerZUserGroupListClass(motor);
    registerServerAdmin(motor);
}

const Importable clases[] = {
    // in the order of the menu of a script editor
    {"ZQuery", true, registerZQueryClass},
    {"ZProcess", true, registerZProcessClass},
    {"ZFinder", true, registerZFinderClass},
    {"ZXmlReader", true, registerZXmlReaderClass},
    {"ZXmlWriter", true, registerZXmlWriterClass}, // asks for itself when it writes a file
    {"ZDir", true, registerZDirClass, true},
    {"ZFile", true, registerZFileClass, true},
    {"ZTextFile", true, registerZTextFileClass, true},
    {"ZImage", true, registerZCImagenClass},
    {"XMLHttpRequest", true, registerXMLHttpRequestClass, true},
    {"ZSqlDatabase", true, registerZSqlDatabaseClass, true},
    {"ZSettings", true, registerZSettingsClass, true},
    {"ZProjectInfo", false, registerZProjectInfoClass}, // every process script has it already
};

// Shared by the table and getApisImportables, so that the name offered is the one that importApi
// finds.
constexpr const char* apiDeRed = "NetApi";

// Not being offered is no refusal: Importa does not look at ofrecida, so a script that writes the
// name itself gets the API if its run may reach out.
const Importable apis[] = {
    {"AdminApi", true, RegistraAdminApi}, {apiDeRed, false, registerNetApi, true}, // offered in a hidden mode alone
};

// The size of the table is deduced from the array, so a new row needs no count. An unknown name
// registers nothing and still answers true; a missing argument reads as "undefined", which is no
// row's name.
template<int n>
QScriptValue Importa(const Importable (&tabla)[n], QScriptContext* contexto, QScriptEngine* motor)
{
    const QString nombre = contexto->argument(0).toString();
    for (const Importable& fila : tabla)
        if (nombre == QLatin1String(fila.nombre)) {
            // Asked before registering, so a refused class never gets into the engine and the
            // script receives an error that names it.
            if (fila.fuera && !ZCProcesador::PuedeSalirHilo())
                return contexto->throwError(
                    QCoreApplication::translate("FuncionesScript", "Aquí no se puede usar %1").arg(nombre));
            fila.registra(motor);
        }
    return true;
}

template<int n>
QStringList Ofrecidas(const Importable (&tabla)[n])
{
    QStringList nombres;
    for (const Importable& fila : tabla)
        if (fila.ofrecida)
            nombres.append(QLatin1String(fila.nombre));
    return nombres;
}

// The count is checked because the engine gives undefined for a missing argument, and its text
// would be the word "undefined" in a dialog.
QString Texto(const QScriptContext* contexto, int i)
{
    return i < contexto->argumentCount() ? contexto->argument(i).toString() : QString();
}

// Null when the script has no such global or it is not a widget.
QWidget* VentanaPadre(const QScriptEngine* motor)
{
    return qobject_cast<QWidget*>(motor->globalObject().property(QStringLiteral("theParentWidget")).toQObject());
}

/// A dialog can only be shown by the GUI thread of a program that has windows. Waiting for that thread from another one
/// would block both when it waits for the script.
bool PuedePreguntar(const QString& pregunta)
{
    // The cast tells a program with windows from one that has only a QCoreApplication, where
    // creating a widget would end the program.
    if (isGuiThread() && qobject_cast<QApplication*>(QCoreApplication::instance()))
        return true;
    // The question goes into the message, so that whoever reads it knows what was left unanswered.
    GetGestorMensajes()->Send(
        QCoreApplication::translate("FuncionesScript", "Aquí no se puede preguntar al usuario: %1").arg(pregunta),
        ZCGestorMensajes::Aviso);
    return false;
}

} // namespace

QScriptValue alertJS(QScriptContext* contexto, QScriptEngine* motor)
{
    const QString mensaje = Texto(contexto, 0), titulo = Texto(contexto, 1);
    // The window is looked up on the GUI thread alone, as widgets belong to it. Unlike the two
    // questions below, which also open without a parent, an alert needs one to become a box.
    if (QWidget* padre = isGuiThread() ? VentanaPadre(motor) : nullptr)
        QMessageBox::information(padre, titulo, mensaje);
    else
        GetGestorMensajes()->Send(mensaje, titulo);
    return true;
}

QScriptValue confirmJS(QScriptContext* contexto, QScriptEngine* motor)
{
    const QString pregunta = Texto(contexto, 0), titulo = Texto(contexto, 1);
    // The order matters: PuedePreguntar must have agreed before a dialog is made. Closing the box
    // counts as no, since only Yes is compared.
    return PuedePreguntar(pregunta) && PreguntaDeScript(motor, [&] {
               return QMessageBox::question(VentanaPadre(motor), titulo, pregunta) == QMessageBox::Yes;
           });
}

// Cancelling gives an empty text, just as confirming an empty field does, so a script cannot tell
// the two apart.
QScriptValue promptJS(QScriptContext* contexto, QScriptEngine* motor)
{
    const QString etiqueta = Texto(contexto, 0), inicial = Texto(contexto, 1), titulo = Texto(contexto, 2);
    if (!PuedePreguntar(etiqueta))
        return QString();
    const QString texto = PreguntaDeScript(motor, [&] {
        return QInputDialog::getText(VentanaPadre(motor), titulo, etiqueta, QLineEdit::Normal, inicial);
    });
    // Reached only after a question could be put; the early return above notes nothing.
    PerdidasDeRun::AnotaTecleado(texto);
    return texto;
}

QScriptValue importClass(QScriptContext* contexto, QScriptEngine* motor) { return Importa(clases, contexto, motor); }
QScriptValue importApi(QScriptContext* contexto, QScriptEngine* motor) { return Importa(apis, contexto, motor); }

QStringList getClasesImportables() { return Ofrecidas(clases); }

QStringList getApisImportables()
{
    QStringList nombres = Ofrecidas(apis);
    // The mode adds the name to the menu only; what importApi accepts stays the same.
    if (EsModoBetaTester(QStringLiteral("networkapi")))
        nombres += QLatin1String(apiDeRed);
    return nombres;
}

// The script engine finds the types of a slot's arguments and results by name while running, and a
// slot with an unregistered type cannot be called properly. A new script class that slots pass
// around needs its line here. Registering a type again changes nothing, so the order is free.
void RegisterMetaTypes_BasicaLib()
{
    qRegisterMetaType<ZCIdentificadorPrimario>();
    qRegisterMetaType<ZCImagen*>();
    qRegisterMetaType<ZCInfoTableObjectForScript*>();
    qRegisterMetaType<ZCInfoObjectForScript*>();
    qRegisterMetaType<ZCInfoProjectForScript*>();
    qRegisterMetaType<ZCZintraObjectForScript*>();
    qRegisterMetaType<ZRegister*>();
    qRegisterMetaType<ZCZintraRegisterListObjectForScript*>();
    qRegisterMetaType<ZCZintraRootObjectForScript*>();
    qRegisterMetaType<ZCZintraApplicationObjectForScript*>();
    qRegisterMetaType<ZQuery*>();
    qRegisterMetaType<ZFinder*>();
    qRegisterMetaType<ZProcess*>();
    qRegisterMetaType<ZXmlWriter*>();
    qRegisterMetaType<ZXmlReader*>();
    qRegisterMetaType<ZDir*>();
    qRegisterMetaType<ZFileInfo*>();
    qRegisterMetaType<ZFile*>();
    qRegisterMetaType<ZTextFile*>();
    qRegisterMetaType<ZSysInfo*>();
    qRegisterMetaType<ZCSqlDataBaseRun*>();
}
