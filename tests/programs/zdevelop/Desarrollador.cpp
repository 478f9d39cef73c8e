/*
 * Plays a developer who works with the development program in a process of its own, so that a test
 * can give him orders, or kill him halfway. The test's side starts its own executable again and
 * writes one order per line to its input; each gets one line back that begins with "=". In the
 * child, Atiende reads the orders and Mesa looks each up in a table and carries it out in the real
 * main window, largely by clicks and keys. A timer in Mesa deals with the dialogs meanwhile, since
 * an order may stand still until its dialog is closed. What "pulsara" and "abandona" set holds for
 * all later orders until it is changed.
 */
#include "tests/programs/zdevelop/Desarrollador.h"

#include "basegui/models/ZCDragTreeView.h"
#include "basegui/models/ZCTreeView.h"
#include "core/kinds/Control.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/protocol/ZCGestorZMailClient.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/editors/ZCMapObjetoModel.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyModel.h"
#include "devgui/explorer/choosers/ZCMapCajaHerenciaDlg.h"
#include "devgui/explorer/objects/ZCPanelProyecto.h"
#include "devgui/explorer/objects/ZCProyectoModel.h"
#include "devgui/explorer/solutions/ZCEstibadorModel.h"
#include "devgui/process/ZCOrdenFisicoTabView.h"
#include "programs/zdevelop/ZCDevelopApplication.h"
#include "programs/zdevelop/ZCMainWindowDevelop.h"
#include "tests/devgui/editors/InspectorAMano.h"

#include <QAction>
#include <QDir>
#include <QDockWidget>
#include <QElapsedTimer>
#include <QHash>
#include <QLineEdit>
#include <QMessageBox>
#include <QPushButton>
#include <QToolBar>
#include <QToolButton>
#include <QTreeView>
#include <QUrl>

#include <cstdio>
#include <poll.h>
#include <unistd.h>

// The side of the test

Desarrollador::~Desarrollador()
{
    // Nothing to end if the process was never started or has been killed by Mata. Otherwise it is
    // told to finish and has two minutes for it before it is killed. The last wait sees to it that
    // the process has really ended before its QProcess is destroyed.
    if (m_proceso.state() == QProcess::NotRunning)
        return;
    Pide(QStringLiteral("fin"));
    if (!m_proceso.waitForFinished(120000))
        m_proceso.kill();
    m_proceso.waitForFinished();
}

bool Desarrollador::Empieza(const QString& url, const QString& password)
{
    // Each developer gets a home of his own, so his settings, data and cache stay apart from those
    // of whoever runs the test. With "/tmp/a" as m_casa, HOME is "/tmp/a" and XDG_CONFIG_HOME is
    // "/tmp/a/config".
    QDir().mkpath(m_casa);
    QProcessEnvironment entorno = QProcessEnvironment::systemEnvironment();
    for (const auto& [variable, carpeta] : {std::pair("HOME", ""), std::pair("XDG_CONFIG_HOME", "/config"),
                                            std::pair("XDG_DATA_HOME", "/data"), std::pair("XDG_CACHE_HOME", "/cache")})
        entorno.insert(QLatin1String(variable), m_casa + QLatin1String(carpeta));
    QUrl direccion(url);
    direccion.setUserName(m_usuario);
    // Decoded mode takes the password letter by letter, and the full encoding below escapes it for
    // the way through the environment. "50%" travels as "50%25", and the child decodes it to "50%"
    // again.
    direccion.setPassword(password, QUrl::DecodedMode);
    entorno.insert(QStringLiteral("DIRECCION"), direccion.toString(QUrl::FullyEncoded));
    m_proceso.setProcessEnvironment(entorno);
    // The child's errors go straight to those of the test, which leaves its standard output to the
    // answers.
    m_proceso.setProcessChannelMode(QProcess::ForwardedErrorChannel);
    m_proceso.start(QCoreApplication::applicationFilePath(), {QStringLiteral("desarrolla")});
    // Doubles as the wait for the child, as Pide returns only with an answer. True means that it
    // has started, signed in and sees the two projects the test counts on.
    return Pide(QStringLiteral("cajas")) == QLatin1String("2");
}

QString Desarrollador::Pide(const QString& orden)
{
    // The line break ends the order, so the order itself must not have one.
    m_proceso.write(orden.toUtf8() + '\n');
    for (;;) {
        while (m_proceso.canReadLine()) {
            const QByteArray linea = m_proceso.readLine().trimmed();
            // Other output of the program is skipped. An empty answer is sent as "= ", but
            // trimming leaves just "=", which is why that is accepted too; mid(2) then gives an
            // empty text.
            if (linea.startsWith("= ") || linea == "=")
                return QString::fromUtf8(linea.mid(2));
        }
        // Fails after four minutes without output, or when the process has ended. The text given
        // back then is meant to differ from what a caller compares with.
        if (!m_proceso.waitForReadyRead(240000))
            return QStringLiteral("ya no contesta");
    }
}

void Desarrollador::Mata()
{
    // Ends him without "fin", so the program gets no chance to close its window or sign off. The
    // destructor then finds nothing running.
    m_proceso.kill();
    m_proceso.waitForFinished();
}

// The side of the developer

namespace {

// The developer's desk: the application, its main window and the person in front of it. Each order
// is a method that gets the words after the order's name and returns the text of the answer. Where
// it can, it answers from the state of the program afterwards and not from the mere fact that
// something was clicked.
class Mesa : public QObject
{
    Q_OBJECT
public:
    Mesa();
    QString Haz(const QString& orden, const QStringList& que);

public slots:
    // Connected by name and argument types as text in the constructor, so a change to either has
    // to be made there as well.
    void Anota(const QString& mensaje, int) { m_mensajes.append(mensaje); }

private:
    using Orden = QString (Mesa::*)(const QStringList&);
    QString Cajas(const QStringList&);
    QString Elige(const QStringList& caja);
    QString Edita(const QStringList&);
    QString Deja(const QStringList&);
    QString Guarda(const QStringList&);
    QString Quien(const QStringList&);
    QString Abre(const QStringList& objeto);
    QString Escribe(const QStringList& objetoYTexto);
    QString Lee(const QStringList& objeto);
    QString Deshaz(const QStringList&);
    QString Lugar(const QStringList&);
    QString Renombra(const QStringList& objetoYNombre);
    QString Pon(const QStringList& objetoPropiedadYTexto);
    QString Crea(const QStringList& duenoYClase);
    QString Proyecto(const QStringList& tablaYCampo);
    QString Borra(const QStringList& objeto);
    QString Hay(const QStringList& objeto);
    QString Errores(const QStringList& donde);
    QString Ordena(const QStringList& orden);
    QString Mensajes(const QStringList&);
    QString Abandona(const QStringList&);
    QString Pulsara(const QStringList& boton);
    QString Correo(const QStringList& aQuienYAsunto);
    QString Recibidos(const QStringList&);
    QString Conecta(const QStringList&);

    template<class T>
    T* EnPanel(const char* panel) const
    {
        // The panel is looked up by its object name and has to exist. What comes back is its first
        // child of that type, or null.
        return m_ventana.findChild<QDockWidget*>(QString::fromUtf8(panel))->findChild<T*>();
    }
    QAction* Accion(const char* texto) const;
    /// Of the toolbar.
    void Pulsa(const char* texto) const;
    static void Pulsa(QAbstractItemView*, const QModelIndex&, bool doble = false);
    /// In the tree of folders: "kind/identifier".
    ZCMapObjeto* Senala(const QString& objeto, bool doble = false);
    void Contesta();
    /// By its way from the project: "kind/identifier>kind/identifier".
    ZCMapObjeto* Busca(const QString& camino) const;
    template<class Propiedad>
    bool EscribeEn(Propiedad, const QString& texto);

    // Declared before the window, so it is there first and goes last.
    ZCDevelopApplication m_aplicacion;
    ZCMainWindowDevelop m_ventana;
    QTimer m_persona;
    QStringList m_mensajes;
    bool m_abandona = false;
    // The text of the button to press, or "si" for Yes and "descarta" for Discard, whatever those
    // buttons say. While it is empty, questions are closed.
    QString m_pulsara;
};

Mesa::Mesa()
{
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
    connect(&m_persona, &QTimer::timeout, this, &Mesa::Contesta);
    // Errors are being noted and the timer runs before the connection is made, since signing in
    // may already report something or put up a dialog.
    m_persona.start(100);
    m_ventana.show();
    m_ventana.Conecta(QUrl(qEnvironmentVariable("DIRECCION")));
}

/// Nothing should ask. What does is noted, and goes; so does the wait for a server, when he has had enough of it.
void Mesa::Contesta()
{
    QWidget* dialogo = QApplication::activeModalWidget();
    if (auto* pregunta = qobject_cast<QMessageBox*>(dialogo)) {
        // Noted before it is answered, so "mensajes" tells of every question, also of those that
        // get the wanted answer.
        m_mensajes.append(pregunta->text() + QLatin1Char(' ') + pregunta->informativeText());
        // With "si" the Yes button is clicked and with "descarta" the Discard button. If the box
        // has no such button, or m_pulsara is something else, the texts of the buttons are
        // compared below, letter by letter and with any "&".
        const auto cual = m_pulsara == QLatin1String("si") ? QMessageBox::Yes : QMessageBox::Discard;
        if ((m_pulsara == QLatin1String("si") || m_pulsara == QLatin1String("descarta")) && pregunta->button(cual)) {
            QTest::mouseClick(pregunta->button(cual), Qt::LeftButton);
            return;
        }
        for (QAbstractButton* boton : pregunta->buttons())
            if (boton->text() == m_pulsara) {
                QTest::mouseClick(boton, Qt::LeftButton);
                return;
            }
        // No button fits, so the box is closed, which counts as its escape button where it has
        // one.
        pregunta->close();
    }
    if (auto* proyectos = qobject_cast<ZCMapCajaHerenciaDlg*>(dialogo)) // the first that is offered
        proyectos->OnItemSelected(proyectos->findChild<QTreeView*>()->model()->index(0, 0));
    if (!m_abandona)
        return;
    // The window that waits for a server need not be the active modal one, so all top-level
    // windows are looked through. It is known by its class name only, so renaming the class would
    // make this pass it by.
    for (QWidget* ventana : QApplication::topLevelWidgets())
        if (ventana->isVisible() && ventana->inherits("ZCEsperaServidor"))
            if (auto* boton = ventana->findChild<QPushButton*>())
                QTest::mouseClick(boton, Qt::LeftButton);
}

/// Signs in once more, as the dialog offers it.
QString Mesa::Conecta(const QStringList&)
{
    bool hecho = false;
    // trigger() below stays in the dialog until that is closed, so the typing has to come from a
    // timer that runs meanwhile. Half a second gives the dialog time to appear.
    QTimer::singleShot(500, this, [&hecho] {
        QWidget* dialogo = QApplication::activeModalWidget();
        for (auto* linea : dialogo ? dialogo->findChildren<QLineEdit*>() : QList<QLineEdit*>())
            if (linea->echoMode() == QLineEdit::Password) {
                QTest::keyClicks(linea, QUrl(qEnvironmentVariable("DIRECCION")).password(QUrl::FullyDecoded));
                QTest::keyClick(linea, Qt::Key_Return);
                // A dialog that is still there after Return has not accepted the password. Without
                // a dialog or a password line the answer stays "no".
                hecho = !dialogo->isVisible();
            }
    });
    Accion("Conectar con un servidor...")->trigger();
    return hecho ? QStringLiteral("si") : QStringLiteral("no");
}

QAction* Mesa::Accion(const char* texto) const
{
    // The text has to match to the last dot. Panels have actions of their own, perhaps with the
    // same text, so only those that belong directly to the window count.
    for (QAction* accion : m_ventana.findChildren<QAction*>())
        if (accion->text() == QString::fromUtf8(texto) && accion->parent() == &m_ventana)
            return accion;
    return nullptr;
}

void Mesa::Pulsa(const char* texto) const
{
    // The action must be on this toolbar. A disabled button ignores the click, which is why the
    // orders that use this answer from the state of the project.
    auto* barra = m_ventana.findChild<QToolBar*>(QStringLiteral("BarraPrincipal"));
    QWidget* boton = barra->widgetForAction(Accion(texto));
    QTest::mouseClick(boton, Qt::LeftButton);
}

void Mesa::Pulsa(QAbstractItemView* vista, const QModelIndex& fila, bool doble)
{
    // The rectangle is of use only for a row in sight. The single click chooses the row, and a
    // double click is added where something is to be opened.
    vista->scrollTo(fila);
    const QPoint lugar = vista->visualRect(fila).center();
    QTest::mouseClick(vista->viewport(), Qt::LeftButton, {}, lugar);
    if (doble)
        QTest::mouseDClick(vista->viewport(), Qt::LeftButton, {}, lugar);
}

ZCMapObjeto* Mesa::Senala(const QString& objeto, bool doble)
{
    // The kind is written as a number: "3/ABC" is the object ABC of kind 3. Only objects directly
    // in the project are found this way, not their parts.
    const QStringList partes = objeto.split(QLatin1Char('/'));
    const ZCMapObjeto* suyo = m_ventana.GetCaja()->GetObjeto(EMITipoMapObjeto(partes.at(0).toInt()),
                                                             ZCIdentificadorPrimario(partes.at(1).toLatin1()));
    if (!suyo)
        return nullptr;
    auto* arbol = EnPanel<ZCDragTreeView>("Objetos");
    const QModelIndex fila = qobject_cast<ZCProyectoModel*>(arbol->model())->LocalizarObjeto(suyo);
    // A row beneath a closed folder has no place on the screen to click at, so every folder above
    // it is opened.
    for (QModelIndex padre = fila.parent(); padre.isValid(); padre = padre.parent())
        arbol->expand(padre);
    Pulsa(arbol, fila, doble);
    // The object that the window now takes as chosen, so the caller learns what the click has done
    // and not what was looked for.
    return m_ventana.GetObjeto();
}

QString Mesa::Cajas(const QStringList&)
{
    // Both kinds together; Empieza takes the number 2 as the sign that all is ready.
    return QString::number(GetEstibador()->GetCajasDatos().size() + GetEstibador()->GetCajasAplicacion().size());
}

QString Mesa::Elige(const QStringList& caja)
{
    auto* arbol = EnPanel<QTreeView>("Proyectos");
    const auto* modelo = qobject_cast<ZCEstibadorModel*>(arbol->model());
    // An identifier that is not in the list clicks nothing. The answer is the project the window
    // has afterwards, so the test sees that it is still the former one.
    for (int i = 0; i < modelo->rowCount(); ++i)
        if (modelo->GetCaja(modelo->index(i, 0))->GetIdentificador() == caja.value(0))
            Pulsa(arbol, modelo->index(i, 0));
    return m_ventana.GetCaja()->GetIdentificador();
}

QString Mesa::Edita(const QStringList&)
{
    Pulsa("Editar");
    // Says whether the project is locked after the click. Deja answers the other way round: "si"
    // when the lock has gone.
    return m_ventana.GetCaja()->EstaBloqueada() ? QStringLiteral("si") : QStringLiteral("no");
}

QString Mesa::Deja(const QStringList&)
{
    Pulsa("Dejar de editar");
    return m_ventana.GetCaja()->EstaBloqueada() ? QStringLiteral("no") : QStringLiteral("si");
}

QString Mesa::Guarda(const QStringList&)
{
    m_ventana.activateWindow();
    // The shortcut needs an active window, and the command may become available only a moment
    // after a change. "nada" means that it did not within the wait, "no" that the project still
    // has unsaved changes after the attempt, and "si" that it has none.
    if (!QTest::qWaitForWindowActive(&m_ventana) || !QTest::qWaitFor([this] { return Accion("Guardar")->isEnabled(); }))
        return QStringLiteral("nada");
    QTest::keyClick(&m_ventana, Qt::Key_S, Qt::ControlModifier);
    return m_ventana.GetCaja()->IsModified() ? QStringLiteral("no") : QStringLiteral("si");
}

/// As the list of projects shows it.
QString Mesa::Quien(const QStringList&)
{
    const auto* arbol = EnPanel<QTreeView>("Proyectos");
    // Taken from column 3, whichever column of the row is current.
    return arbol->currentIndex().siblingAtColumn(3).data().toString();
}

QString Mesa::Abre(const QStringList& objeto)
{
    // A double click opens the object, and the answer is the class of the view in front. An object
    // that is not found gives an empty answer.
    return Senala(objeto.value(0), true) ? m_ventana.GetCurrentVistaMDI()->metaObject()->className() : QString();
}

QString Mesa::Escribe(const QStringList& que)
{
    // The object is chosen first, because the inspector shows the properties of the chosen one.
    // The text is a single word, as orders are split at spaces: "escribe 3/ABC hola" arrives as
    // "3/ABC" and "hola".
    return Senala(que.at(0)) && EscribeEn(pcComentarios, que.value(1)) ? QStringLiteral("si") : QStringLiteral("no");
}

template<class Propiedad>
bool Mesa::EscribeEn(Propiedad propiedad, const QString& texto)
{
    // The inspector shows a filtered model on top of the one that knows the properties. The index
    // is asked for below, where column 1 has the value, and translated to the filtered one, as a
    // view accepts only indexes of its own model.
    auto* inspector = EnPanel<ZCMapObjetoPropertyTreeView>("Propiedades");
    const auto* visibles = qobject_cast<ZCMapObjetoPropertyProxyModel*>(inspector->model());
    const auto* modelo = qobject_cast<ZCMapObjetoPropertyModel*>(visibles->sourceModel());
    return InspectorAMano::EditaEn(inspector, visibles->mapFromSource(modelo->GetIndex(propiedad, 1)),
                                   InspectorAMano::Teclea(texto));
}

ZCMapObjeto* Mesa::Busca(const QString& camino) const
{
    // Each object found is the container for the next step: "3/A>5/B" looks for A in the project
    // and then for B in A. Once a step fails, the rest give null as well. Nothing is chosen or
    // clicked, so the state of the window stays as it is.
    const ZCContenedorMapObjetos* contenedor = m_ventana.GetCaja();
    ZCMapObjeto* objeto = nullptr;
    for (const QString& paso : camino.split(QLatin1Char('>'))) {
        objeto = contenedor ? contenedor->GetObjeto(EMITipoMapObjeto(paso.section(QLatin1Char('/'), 0, 0).toInt()),
                                                    ZCIdentificadorPrimario(paso.section(QLatin1Char('/'), 1)))
                            : nullptr;
        contenedor = objeto;
    }
    return objeto;
}

QString Mesa::Hay(const QStringList& objeto)
{
    return Busca(objeto.value(0)) ? QStringLiteral("si") : QStringLiteral("no");
}

/// Typed once: under "Propiedades", in "Objetos", or in the window of the table that has it.
QString Mesa::Renombra(const QStringList& que)
{
    // The pointer clears itself if the object is deleted, and it is looked at again after the
    // events below, before the name is read.
    const QPointer<ZCMapObjeto> objeto = Busca(que.value(0));
    if (!objeto)
        return QStringLiteral("no");
    const QString donde = que.value(2);
    bool hecho = false;
    if (donde == QLatin1String("objetos")) {
        // Senala knows only objects directly in the project, so "objetos" is no place to rename a
        // part.
        Senala(que.value(0));
        auto* arbol = EnPanel<ZCDragTreeView>("Objetos");
        hecho = InspectorAMano::EditaEn(arbol, arbol->currentIndex(), InspectorAMano::Teclea(que.value(1)));
    } else if (donde == QLatin1String("ventana")) {
        // The window of the owner lists its parts, and the name is typed there.
        m_ventana.Abre(objeto->GetObjetoPadre());
        auto* arbol = m_ventana.GetCurrentVistaMDI()->findChild<ZCTreeView*>();
        const auto* modelo = qobject_cast<const ZCMapObjetoModel*>(arbol->model());
        hecho = InspectorAMano::EditaEn(arbol, modelo->GetIndex(modelo->GetItem(objeto)),
                                        InspectorAMano::Teclea(que.value(1)));
    } else {
        m_ventana.EligeObjeto(objeto);
        hecho = EscribeEn(pcIdentificador, que.value(1));
    }
    // What the editing has left for later is done before the name is read.
    QCoreApplication::processEvents();
    // The name the object really has now, which shows whether the typed one was taken.
    return hecho && objeto ? objeto->GetIdentificador().GetTexto() : QStringLiteral("no");
}

QString Mesa::Pon(const QStringList& que)
{
    // The words are the way to the object, the number of the property and a text of one word. The
    // object is chosen directly and not by a click in the tree, so this works for parts too.
    ZCMapObjeto* objeto = Busca(que.value(0));
    m_ventana.EligeObjeto(objeto);
    return objeto && EscribeEn(que.value(1).toInt(), que.value(2)) ? QStringLiteral("si") : QStringLiteral("no");
}

/// A main object, or with an owner a part of it. Its name.
QString Mesa::Crea(const QStringList& que)
{
    // The kind comes first and the owner after it: "crea 3" makes an object of kind 3 in the
    // project, "crea 5 3/A" a part of kind 5 in A.
    const auto kind = EMITipoMapObjeto(que.value(0).toInt());
    if (que.size() == 1) {
        const ZCMapObjeto* nuevo = m_ventana.findChild<ZCPanelProyecto*>()->NuevoObjeto(kind);
        return nuevo ? nuevo->GetIdentificador().GetTexto() : QString();
    }
    ZCMapObjeto* dueno = Busca(que.value(1));
    m_ventana.EligeObjeto(dueno);
    auto* partes = EnPanel<ZCOrdenFisicoTabView>("Partes");
    // There is no action when the panel does not offer that kind of part for the owner, and the
    // answer is then empty.
    QAction* nuevo = dueno ? partes->GetActionNuevoSubObjeto(kind) : nullptr;
    if (!nuevo)
        return {};
    nuevo->trigger();
    // The new part is the chosen one after the command, so its name is read from there.
    return partes->GetMapObjetoElegido()->GetIdentificador().GetTexto();
}

/// A new one, in which a form uses a field of the chosen project. Its identifier.
QString Mesa::Proyecto(const QStringList& que)
{
    // Built directly on the objects, without the windows. The new project goes to the same site as
    // the chosen one and inherits from it. The words are a table, which must exist there, and a
    // field: with "T" and "F" the form is on table T and its control is visible by the formula
    // "#F".
    ZCMapCaja* datos = m_ventana.GetCaja();
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion(datos->GetSitio());
    caja->AddCajaHeredada(datos);
    ZCMapObjeto* formulario = caja->NewObjeto(moFormulario);
    qobject_cast<ZCMapObjDeTabla*>(formulario)
        ->SetIdTabla(datos->GetObjeto(moTabla, ZCIdentificadorPrimario(que.value(0)))->GetFullID());
    SetCondicionVisibleControl(formulario->NewObjeto(moControl), ZCFormula(QLatin1Char('#') + que.value(1)));
    caja->SetAbierta(true);
    // Empty when it could not be saved.
    return m_ventana.Guarda(caja, true) ? caja->GetIdentificador() : QString();
}

/// In "Objetos" or "Partes". Whoever is asked says yes, unless told otherwise.
QString Mesa::Borra(const QStringList& objeto)
{
    // A ">" tells a part from an object of the project: "3/A" is deleted in "Objetos" and
    // "3/A>5/B" in "Partes", each with the command of that panel.
    const bool parte = objeto.value(0).contains(QLatin1Char('>'));
    if (parte)
        m_ventana.EligeObjeto(Busca(objeto.value(0)));
    else
        Senala(objeto.value(0));
    const char* panel = parte ? "Partes" : "Objetos";
    const QString orden = parte ? QStringLiteral("Borrar subobjeto") : QStringLiteral("Eliminar");
    for (QAction* accion : m_ventana.findChild<QDockWidget*>(QString::fromUtf8(panel))->findChildren<QAction*>())
        if (accion->text() == orden && accion->isEnabled()) {
            // The list of actions is left at once, as the deletion may change what the panel has.
            accion->trigger();
            break;
        }
    // Looked up again, so a deletion that was refused or called off gives "no".
    return Hay(objeto) == QLatin1String("no") ? QStringLiteral("si") : QStringLiteral("no");
}

/// The objects that "Errores" names, asked for in the menu or there.
QString Mesa::Errores(const QStringList& donde)
{
    auto* lista = EnPanel<QTreeView>("Errores");
    // The first action of the list has to remain the search for errors, as it is taken by its
    // place.
    if (donde.value(0) == QLatin1String("panel"))
        lista->actions().first()->trigger();
    else
        Accion("Buscar errores")->trigger();
    QStringList objetos;
    for (int i = 0; i < lista->model()->rowCount(); ++i)
        objetos += lista->model()->index(i, 0).data().toString();
    // Sorted, so the answer does not depend on the order in which the errors were found.
    objetos.sort();
    return objetos.join(QLatin1Char(' '));
}

/// Any other command of the menus.
QString Mesa::Ordena(const QStringList& orden)
{
    // Commands may have several words, which arrive split and are put together again: "Buscar" and
    // "errores" give "Buscar errores". "si" only says that the command could be given, not what
    // came of it.
    QAction* accion = Accion(orden.join(QLatin1Char(' ')).toUtf8().constData());
    if (!accion || !accion->isEnabled())
        return QStringLiteral("no");
    accion->trigger();
    return QStringLiteral("si");
}

QString Mesa::Lee(const QStringList& objeto)
{
    if (!Senala(objeto.at(0)))
        return QStringLiteral("no");
    const auto* inspector = EnPanel<ZCMapObjetoPropertyTreeView>("Propiedades");
    const auto* visibles = qobject_cast<const ZCMapObjetoPropertyProxyModel*>(inspector->model());
    const auto* modelo = qobject_cast<const ZCMapObjetoPropertyModel*>(visibles->sourceModel());
    // Read from the model below the filter, so it works even if the inspector is not showing that
    // row.
    return modelo->GetIndex(pcComentarios, 1).data().toString();
}

QString Mesa::Deshaz(const QStringList&)
{
    // As in Guarda, the shortcut needs an active window. The answer is empty either way, so a test
    // has to look at the result with another order.
    m_ventana.activateWindow();
    if (QTest::qWaitForWindowActive(&m_ventana))
        QTest::keyClick(&m_ventana, Qt::Key_Z, Qt::ControlModifier);
    return {};
}

/// What the trees, the inspector and the windows show.
QString Mesa::Lugar(const QStringList&)
{
    const auto* visibles =
        qobject_cast<ZCMapObjetoPropertyProxyModel*>(EnPanel<ZCMapObjetoPropertyTreeView>("Propiedades")->model());
    const ZCMapObjeto* mostrado =
        qobject_cast<ZCMapObjetoPropertyModel*>(visibles->sourceModel())->GetMapObjetoMostrado();
    // First what is chosen in the tree, then what the inspector shows, then the object of each
    // editor window, with "*" at the one in front. With A chosen and windows for A, in front, and
    // B, the answer is "A A A* B".
    QStringList lugar{EnPanel<ZCDragTreeView>("Objetos")->currentIndex().data().toString(),
                      mostrado ? mostrado->GetIdentificador().GetTexto() : QString()};
    for (int i = 0; i < m_ventana.GetNumeroVistasMDI(); ++i) {
        const auto* editor = qobject_cast<ZCMapObjetoEditView*>(m_ventana.GetVistaMDI(i));
        if (editor && editor->GetMapObjeto())
            lugar.append(editor->GetMapObjeto()->GetIdentificador().GetTexto() +
                         (editor == m_ventana.GetCurrentVistaMDI() ? QStringLiteral("*") : QString()));
    }
    return lugar.join(QLatin1Char(' '));
}

/// All since the last question.
QString Mesa::Mensajes(const QStringList&)
{
    // Messages may have line breaks, but an answer has to fit on one line for Pide, so all white
    // space becomes single spaces.
    const QString todos = m_mensajes.join(QStringLiteral(" || ")).simplified();
    m_mensajes.clear();
    return todos;
}

/// From now on he gives up what a silent server keeps him waiting for; "no": no longer.
QString Mesa::Abandona(const QStringList& si)
{
    // Any word but "no" turns it on, and so does none at all.
    m_abandona = si.value(0) != QLatin1String("no");
    return {};
}

/// What he answers when he is asked.
QString Mesa::Pulsara(const QStringList& boton)
{
    // Button texts may have spaces, so the words are joined again. Without words the text is
    // empty, and questions are closed as at the start.
    m_pulsara = boton.join(QLatin1Char(' '));
    return {};
}

QString Mesa::Correo(const QStringList& que)
{
    ZCZatpMail mensaje;
    // The user and the subject are one word each.
    mensaje.m_destinatario.m_usuario = que.value(0);
    mensaje.m_asunto = que.value(1);
    GetGestorZMailClient()->EnviarZMail(mensaje);
    return {};
}

QString Mesa::Recibidos(const QStringList&)
{
    QList<ZCZatpMail*> recibidos;
    GetGestorZMailClient()->GetZMailsRecibidos(recibidos);
    QStringList asuntos;
    for (const ZCZatpMail* mensaje : qAsConst(recibidos))
        asuntos += mensaje->m_asunto;
    // Subjects of a single word can be told apart again at the spaces.
    return asuntos.join(QLatin1Char(' '));
}

QString Mesa::Haz(const QString& orden, const QStringList& que)
{
    // A new order needs its method and a line here.
    static const QHash<QString, Orden> ordenes{
        {"cajas", &Mesa::Cajas},         {"elige", &Mesa::Elige},       {"edita", &Mesa::Edita},
        {"deja", &Mesa::Deja},           {"guarda", &Mesa::Guarda},     {"quien", &Mesa::Quien},
        {"abre", &Mesa::Abre},           {"escribe", &Mesa::Escribe},   {"lee", &Mesa::Lee},
        {"deshaz", &Mesa::Deshaz},       {"lugar", &Mesa::Lugar},       {"mensajes", &Mesa::Mensajes},
        {"abandona", &Mesa::Abandona},   {"pulsara", &Mesa::Pulsara},   {"correo", &Mesa::Correo},
        {"recibidos", &Mesa::Recibidos}, {"renombra", &Mesa::Renombra}, {"pon", &Mesa::Pon},
        {"crea", &Mesa::Crea},           {"borra", &Mesa::Borra},       {"hay", &Mesa::Hay},
        {"conecta", &Mesa::Conecta},     {"errores", &Mesa::Errores},   {"ordena", &Mesa::Ordena},
        {"proyecto", &Mesa::Proyecto}};
    const Orden haz = ordenes.value(orden);
    // A name that is not in the table gives a null pointer. It still gets an answer, or Pide would
    // wait for its full time.
    return haz ? (this->*haz)(que) : QStringLiteral("?");
}

} // namespace

int Desarrollador::Atiende(int argc, char** argv)
{
    QApplication qt(argc, argv);
    Mesa mesa;
    QByteArray oido;
    // Orders are carried out here alone, never by the events that a wait lets through.
    for (;;) {
        // Keeps the window alive between orders: timers, repaints and messages from the server are
        // handled here. The poll after it does not wait, so events never stand still for lack of
        // orders.
        QTest::qWait(10);
        pollfd entrada{STDIN_FILENO, POLLIN, 0};
        if (poll(&entrada, 1, 0) <= 0)
            continue;
        char trozo[1024];
        // Takes what has arrived, which may be part of an order or several at once.
        const ssize_t leidos = read(STDIN_FILENO, trozo, sizeof(trozo));
        if (leidos <= 0) // the test has gone
            return 1;
        oido.append(trozo, int(leidos));
        // Only whole lines are carried out, and the rest is kept. After "hay 3/A" with its line
        // break and "fi", the first is answered and "fi" waits until "n" and a line break come.
        for (int fin = oido.indexOf('\n'); fin >= 0; fin = oido.indexOf('\n')) {
            // Every single space splits, so two in a row give an empty word between them.
            QStringList palabras = QString::fromUtf8(oido.left(fin)).split(QLatin1Char(' '));
            oido.remove(0, fin + 1);
            const QString orden = palabras.takeFirst();
            const bool acaba = orden == QLatin1String("fin");
            // "fin" is answered as well, before the loop is left, because the destructor on the
            // other side waits in Pide for that line.
            std::printf("= %s\n", acaba ? "" : mesa.Haz(orden, palabras).toUtf8().constData());
            // Output to a pipe is held back until its buffer is full, so without this the test
            // would wait for an answer already written.
            std::fflush(stdout);
            if (acaba)
                return 0;
        }
    }
}

#include "Desarrollador.moc"
