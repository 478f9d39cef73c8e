/*
 * Keeps a table of the widget classes that scripts know by name and publishes it in a script
 * engine. The static objects below fill the table when the program starts, by way of
 * AnotaClaseVista; PublicaClasesVista later reads it for each engine it is given. Registration
 * also makes the pointer type known to Qt's meta-type system, which is all that happens for a
 * class without a name.
 */
#include "clientgui/runner/script/ClasesVista.h"

#include "basegui/display/ZClockWidget.h"
#include "basegui/display/ZDial.h"
#include "basegui/display/ZGaugeWidget.h"
#include "basegui/display/ZImageWidget.h"
#include "basegui/display/ZProgressBar.h"
#include "basegui/display/ZSlider.h"
#include "basegui/display/ZThermometerWidget.h"
#include "basegui/display/ZThumbWheel.h"
#include "basegui/editors/ZDateEdit.h"
#include "basegui/editors/ZDateEditBrowser.h"
#include "basegui/editors/ZDateTimeEdit.h"
#include "basegui/editors/ZDateTimeEditBrowser.h"
#include "basegui/editors/ZFilePathEditBrowser.h"
#include "basegui/editors/ZLineEdit.h"
#include "basegui/editors/ZLineEditBrowser.h"
#include "basegui/editors/ZNumberSpinBox.h"
#include "basegui/editors/ZNumberSpinBoxBrowser.h"
#include "basegui/editors/ZTextEdit.h"
#include "basegui/editors/ZTimeEdit.h"
#include "basegui/editors/ZTimeEditBrowser.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/script/ZCZintraAppClientObjectForScript.h"
#include "clientgui/runner/script/ZCZintraMainWindowForScript.h"
#include "clientgui/runner/script/ZCZintraRootPVCObjectForScript.h"
#include "clientgui/runner/script/ZDataViewDialog.h"
#include "clientgui/runner/script/ZMdiView.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ZCZintraRootObjectForScript.h"
#include "devgui/formula/ZFormulaEditBrowser.h"
#include "devgui/image/ZImageEdit.h"
#include "devgui/shell/ZCMainWindowMap.h"
#include "devgui/web/ZCWebView.h"
#include "devgui/widgets/ZTreeMenu.h"

#include <QMap>

namespace {

// The map is created on first use, because static registrations in other source files may run
// before those of this one.
QMap<QByteArray, const QMetaObject*>& Clases()
{
    static QMap<QByteArray, const QMetaObject*> clases;
    return clases;
}

// The C++ class name is the key, so a script finds ZLineEdit under that very name.
const RegistraClasesVista<ZMdiView, ZCWebView, ZLineEdit, ZTextEdit, ZDateTimeEdit, ZDateEdit, ZTimeEdit,
                          ZNumberSpinBox, ZImageWidget, ZImageEdit, ZLineEditBrowser, ZFormulaEditBrowser, ZProgressBar,
                          ZSlider, ZDial, ZThumbWheel, ZNumberSpinBoxBrowser, ZDateTimeEditBrowser, ZDateEditBrowser,
                          ZTimeEditBrowser>
    conNombre;
// These get no entry in the table, so the loop in PublicaClasesVista makes no global for them.
// ZDataViewDialog is given its name separately at the end of that function.
const RegistraTiposVista<ZAbstractBrowser, ZFilePathEditBrowser, ZClockWidget, ZGaugeWidget, ZThermometerWidget,
                         ZTreeMenu, ZDataViewDialog, ZCZintraRootClientObjectForScript, ZCZintraRootPVCObjectForScript,
                         ZCZintraAppClientObjectForScript>
    sinNombre;
/// Values of an enumeration of Qt are numbers to scripts.
template<class E>
void PublicaComoNumero(QScriptEngine& motor)
{
    // Qt::Checked reaches a script as 2, and a 2 coming back is Qt::Checked again. Text that is
    // not a number is read as 0.
    qScriptRegisterMetaType<E>(
        &motor, [](QScriptEngine*, const E& valor) { return QScriptValue(int(valor)); },
        [](const QScriptValue& numero, E& valor) { valor = E(numero.toInt32()); });
}

// Here the name for scripts differs from the C++ class, so it is given by hand.
const RegistraClaseVista<ZCPVControl> vistaBase("ZAbstractDataView");
const RegistraClaseVista<ZCZintraMainWindowForScript> ventanaPrincipal("ZMainWindow");

} // namespace

// A second class under the same name replaces the first. The address is kept, so clase has to last
// as long as the program, as a staticMetaObject does.
void AnotaClaseVista(const char* nombre, const QMetaObject& clase) { Clases().insert(nombre, &clase); }

void PublicaClasesVista(QScriptEngine& motor, ZCPVControl* vista)
{
    QScriptValue globales = motor.globalObject();
    RegistraObjetoAjenoScript<ZMdiView>(&motor);
    PublicaComoNumero<Qt::CheckState>(motor);
    PublicaComoNumero<Qt::SortOrder>(motor);
    PublicaComoNumero<Qt::Orientation>(motor);
    // With no main window, or one of another class, the cast gives null and theMainWindow is not
    // defined. The engine owns the wrapper and deletes it; excluding the superclass contents keeps
    // inherited members out of the scripts' sight.
    if (auto* principal = qobject_cast<ZCMainWindowMap*>(GetMainWindow()))
        globales.setProperty(QStringLiteral("theMainWindow"),
                             motor.newQObject(new ZCZintraMainWindowForScript(*principal, nullptr, vista),
                                              QScriptEngine::ScriptOwnership,
                                              QScriptEngine::ExcludeSuperClassContents));
    // A meta-object published this way offers the enumeration values of the class as properties of
    // the global.
    for (auto clase = Clases().cbegin(); clase != Clases().cend(); ++clase)
        globales.setProperty(QLatin1String(clase.key()), motor.newQMetaObject(clase.value()));
    // Stands apart from the loop because it also takes a function, NuevoDeRaiz.
    RegistraClaseScript<ZDataViewDialog>(&motor, "ZDataViewDialog", NuevoDeRaiz<ZDataViewDialog>);
}
