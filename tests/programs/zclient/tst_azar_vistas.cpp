/*
 * Drives pages of nested views with pseudo-random clicks and keys, while a second session changes
 * the same records, and then compares what is stored with what was typed. Visita() does one round:
 * it opens a page, takes up to ten steps, compares the lists with fresh copies, leaves, retires
 * the page and looks for lost texts and leftover locks. The steps share m_escritos (texts expected
 * in records), m_ajenos (texts of the colleague), m_mal (findings) and m_pasos (the log printed on
 * failure). Choices are drawn from m_azar, seeded anew for each visit, so a failing visit can be
 * repeated from its seed. A timer answers the modal dialogs that come up meanwhile, and cleanup()
 * puts the texts back for the next seed.
 */
#include "clientgui/forms/lookup/ZBoundFieldEdit.h"
#include "clientgui/forms/qml/ZCPVControlFormularioQML.h"
#include "clientgui/lists/containers/ZCPVControlBlocFormularios.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "core/kinds/Rejilla.h"
#include "core/values/NombrePath.h"
#include "devgui/shell/AplicacionEnOrden.h"
#include "devgui/widgets/RetiraVista.h"
#include "tests/clientgui/forms/BancoFormularios.h"
#include "tests/core/values/Semillas.h"
#include "tests/programs/zclient/VistasAzar.h"

#include <QAbstractItemView>
#include <QGraphicsProxyWidget>
#include <QGraphicsView>
#include <QQuickWidget>
#include <QTextEdit>

#include <map>
#include <set>

/// Hands work in views that stand in views, as a seed makes them. What they type is in its own record afterwards, or
/// somebody has given it up.
class tst_azar_vistas : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase()
    {
        // The panels' processor was made from a record of m_cliente, so they go before Termina()
        // is called.
        m_paneles.reset();
        Termina();
    }
    void cleanup();
    void cadaTextoTieneSuSitio_data();
    void cadaTextoTieneSuSitio();

    void onMensaje(const QString& texto, int)
    {
        // Progress texts are no explanation for a lost text, so they must not raise m_dichos:
        // Perdidos() excuses a missing text as soon as that count has changed since it was typed.
        if (texto.isEmpty() || texto.startsWith("Cargando"))
            return;
        ++m_dichos;
        Anota("  is told: " + texto);
        // noLlega carries quotation marks that the message lacks, hence they are taken out before
        // the comparison.
        if (texto.contains(QString(VistasAzar::noLlega).remove('"')))
            m_mal += "a run has not reached all records of its list";
    }

private:
    /// A field of a stored record.
    struct Lugar
    {
        QByteArray tabla;
        zdir n = 0;
        QByteArray campo;

        // Lugar is a key of std::map, so two places count as the same exactly when table, number
        // and field agree.
        bool operator<(const Lugar& otro) const
        {
            return std::tie(tabla, n, campo) < std::tie(otro.tabla, otro.n, otro.campo);
        }
        QString Texto() const { return QString("%1 %2 %3").arg(QString(tabla)).arg(n).arg(QString(campo)); }
    };
    struct Escrito
    {
        QString texto;
        Lugar lugar;
        int dichos;  ///< messages before
        bool dejado; ///< somebody has given it up, or the block in which it stands does
    };

    // Gives 0 to n - 1, so !Azar(4) is true in about one case of four. n has to be positive. An
    // additional call anywhere shifts the draws after it, and a known seed then takes other steps.
    int Azar(int n) { return int(m_azar.bounded(n)); }
    // A step stays on one line of the log, even if a message quoted in it has several.
    void Anota(const QString& paso) { m_pasos += QString(paso).replace('\n', ' '); }

    /// What the colleague has locked. After a refusal the server has done so.
    void Suelta()
    {
        try {
            m_otro->Confirma();
        } catch (const Aviso&) {
        }
    }

    std::unique_ptr<ZCFormularioDlg> AbrePagina(const VistasAzar&);
    /// What is in sight of the page, also within panels.
    template<class W>
    QList<W*> EnVista() const;
    /// Where a point of a widget lies in its window on the desktop; false when it is not in sight.
    static bool EnVentana(QWidget* widget, QPoint& lugar, QWidget*& ventana);
    /// Its rows are the records of its list, one after the other.
    static bool EsDeFilas(const ZCPVControl*);
    bool Clic(QWidget* widget, const QPoint& donde, bool doble = false, Qt::KeyboardModifiers con = {});
    void Tecla(int tecla, Qt::KeyboardModifiers con = {})
    {
        // The tabulator may have led to a button, also of a form within the page.
        const auto* boton = qobject_cast<const QAbstractButton*>(QApplication::focusWidget());
        // Return and Space would press a focused button, which has to be treated as a click on it.
        const bool pulsa = boton && (tecla == Qt::Key_Return || tecla == Qt::Key_Space);
        // Deleting the record would take away the texts that Perdidos() expects in it, so the key
        // is dropped.
        if (pulsa && boton->objectName() == "ELIMINAR")
            return;
        // The texts are given up before the key goes out, since the page may be gone when keyClick
        // returns.
        if (pulsa && boton->objectName() == "CANCELAR")
            Renuncia();
        // The key goes to the window and not to a widget, so it reaches whatever has the keyboard,
        // as it would for a person.
        QTest::keyClick(m_pagina->windowHandle(), Qt::Key(tecla), con);
    }
    /// What is being written where the keyboard is; an empty field when that is no record's.
    Lugar DondeSeEscribe(bool& sinPedir) const;

    void Renuncia()
    {
        // It marks the texts typed so far; what is typed later starts with a value of its own.
        // Call it before the action that discards them.
        for (Escrito& escrito : m_escritos)
            escrito.dejado = true;
    }

    /// A page in QML shows it in a widget of its own making; it has it in its record.
    static QString TextoDe(const QWidget& editor, const QByteArray& campo)
    {
        // A QQuickWidget has no "text" property, so valor starts empty there and is filled from
        // the page's record. A line edit answers with its property.
        auto* pagina = qobject_cast<ZCPVControlFormularioQML*>(editor.parentWidget());
        ZCDato valor(editor.property("text").toString());
        if (pagina)
            pagina->GetFichaAtPoint({})->GetCampo(QString::fromLatin1(campo), valor);
        return valor.GetTexto();
    }
    /// The keyboard is in a cell.
    static bool SeEditaFila()
    {
        // The climb ends at the nearest view, so a form that stands within another view is not
        // taken for a grid. Without a focused widget the cast of null gives false.
        const QWidget* editor = QApplication::focusWidget();
        while (editor && !qobject_cast<const ZCPVControl*>(editor))
            editor = editor->parentWidget();
        return dynamic_cast<const VistaDeRejilla*>(editor);
    }

    void Escribe();
    /// In the middle of a word, while clocks go on.
    void Piensa(const QPointer<QWidget>& editor, const QByteArray& campo);
    /// In place of what stands where the keyboard is.
    void EscribeEncima(const QString& texto);
    /// A name that nobody has, into a link.
    void EscribeEnlace();
    /// Into what another record says.
    void EscribeDetras();
    void Elige();
    /// What is marked around the keyboard.
    QVector<quint32> Marcadas() const;
    void OtroEscribe();
    void Sale();
    void Visita(const VistasAzar&);
    /// A new record, which nobody begins.
    void MiraNueva(const VistasAzar&);
    /// "The selected ones" of a view with others in it are marked in one that has records of the same table, or are
    /// its current one.
    QStringList MarcasAjenas() const;
    /// The first rows of a list as people see them, once they have been read.
    static QStringList Filas(const ZCPVControl* lista);
    /// What a new view over the same records would show otherwise.
    QStringList Atrasadas();
    /// What is wrong with the texts that were typed in this visit.
    QStringList Perdidos();
    /// Who can be locked by others, once nobody looks at them any more.
    QStringList Retenidas(const std::set<std::pair<QByteArray, zdir>>& vistas);

    ZCMapCaja* m_caja = nullptr;
    QString m_paginas; ///< in QML
    QRandomGenerator m_azar;
    QStringList m_pasos, m_mal;
    QString m_marca; ///< of the texts of a visit
    // m_textos makes the texts of a visit distinct. It and m_dichos start at 0 in each visit;
    // m_preguntas runs on, as just its growth is compared.
    int m_textos = 0, m_dichos = 0, m_preguntas = 0;
    bool m_respuesta = false;               ///< to all questions of a visit
    std::map<Lugar, QString> m_alPrincipio; ///< so that a seed finds the same records whenever it is its turn
    QList<Escrito> m_escritos;
    std::map<Lugar, QString> m_ajenos; ///< what a colleague has written meanwhile
    // A key or a click may close and destroy the page, so loops that type test this pointer again
    // before each letter.
    QPointer<ZCFormularioDlg> m_pagina;
    std::unique_ptr<ZCPVControl> m_paneles;
};

void tst_azar_vistas::initTestCase()
{
    // Arranca() returns the reason of a failure; an empty string means that the session is up.
    const QString motivo = Arranca(this, &VistasAzar::PonTablas);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    QVERIFY(GetPathDirQML(m_cliente->GetRaiz()->GetServidor(), m_paginas));
    m_paginas += "ribera.zca";
    QVERIFY(QDir().mkpath(m_paginas));
    // Places 4 to 12 get i / 3 in DENTRO: 4 and 5 get 1, 6 to 8 get 2, 9 to 11 get 3, and 12 gets
    // 4. The number is smaller than i each time, so the tree has several levels and no circle.
    for (int i = 1; i <= 12; ++i) {
        Ficha lugar = m_otro->Nueva("LUGARES");
        lugar.Pon("NAME", QString("Lugar %1").arg(i));
        if (i > 3)
            lugar.Pon("DENTRO", QString::number(i / 3));
        m_otro->Agrega(lugar);
        // i % 3 gives one, two or no shelves, each with a box: place 4 has one, place 5 has two,
        // place 6 none. Lists within a page are thus met empty as well as filled.
        for (int j = 0; j < i % 3; ++j) {
            Ficha estante = m_otro->Nueva("ESTANTES");
            m_otro->Agrega(estante.Pon("LUGAR", lugar.Texto("ID")).Pon("NAME", QString("Estante %1.%2").arg(i).arg(j)));
            Ficha caja = m_otro->Nueva("CAJAS");
            caja.Pon("LUGARES", lugar.Texto("ID")).Pon("ESTANTE", estante.Texto("ID"));
            m_otro->Agrega(caja.Pon("NAME", QString("Caja %1.%2").arg(i).arg(j)));
        }
        Ficha alquiler = m_otro->Nueva("ALQUILERES");
        // Just the odd places get a rental, under the ID of the place, so views over both tables
        // also meet places without one. The record made for an even place is dropped without being
        // stored.
        if (i % 2)
            m_otro->Agrega(alquiler.Pon("ID", lugar.Texto("ID")).Pon("QUIEN", QString("Quien %1").arg(i)));
    }
    m_otro->Confirma();
    // Taken after Confirma(), once the sample records are in. cleanup() compares with these values
    // and writes them back.
    for (const QByteArray& tabla : VistasAzar::Tablas())
        for (::Ficha& ficha : m_otro->Lee(tabla.constData(), "ID"))
            for (const QByteArray& campo : VistasAzar::Textos(Busca(m_caja, moTabla, tabla.constData())))
                m_alPrincipio[{tabla, ficha.GetRegistro().GetDir(), campo}] = ficha.Texto(campo.constData());
    // Panels stay open all day beside the pages that come and go.
    auto* articulos = new ZCProcesadorListaClient(m_cliente->NuevaFicha("ARTICULOS").release());
    articulos->InitObjetoMain(Busca(m_caja, moMultipanel, "REPONER"));
    ZCTabladir lista;
    for (::Ficha& articulo : m_otro->Lee("ARTICULOS", "ID"))
        lista.Add(articulo.GetRegistro().GetDir());
    articulos->SetTabladir(lista);
    m_paneles.reset(ZCPVControl::CrearPVC(articulos, false, nullptr, nullptr));
    QVERIFY(m_paneles);
    m_paneles->show();
    // All questions get the same answer.
    auto* contesta = new QTimer(this);
    // A modal dialog runs an event loop of its own inside the step that opened it. The timer fires
    // in that loop too, and without it the step would wait forever for an answer.
    connect(contesta, &QTimer::timeout, this, [this] {
        auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
        auto* pregunta = qobject_cast<QMessageBox*>(dialogo);
        if (!pregunta) {
            // A dialog that is no message box has nobody to fill it in, so it is turned away.
            if (dialogo && dialogo->isVisible())
                dialogo->reject();
            return;
        }
        // Yes or No comes first, then Save or Discard, and at last the first button there is, so
        // that a question with unusual buttons does not block the run.
        QAbstractButton* boton = pregunta->button(m_respuesta ? QMessageBox::Yes : QMessageBox::No);
        if (!boton)
            boton = pregunta->button(m_respuesta ? QMessageBox::Save : QMessageBox::Discard);
        if (!boton)
            boton = pregunta->buttons().value(0);
        // The first letters are left out so that the words match with a capital as well as
        // without.
        static const QRegularExpression pierde("escart|perder|eshacer|ancelar");
        // Texts are given up in two cases: yes to a question that speaks of losing or discarding,
        // and no to one that does not, such as whether to store. In the other two cases they must
        // still be found afterwards.
        if (m_respuesta == pregunta->text().contains(pierde))
            Renuncia();
        ++m_preguntas;
        // Noted before the click, which ends the question.
        Anota("  is asked: " + pregunta->text() + " - " + boton->text());
        boton->click();
    });
    contesta->start(5);
}

void tst_azar_vistas::cleanup()
{
    // QtTest calls this after each seed. Every change needs Bloquea() before Modifica(), and
    // Suelta() below confirms them together.
    try {
        for (const QByteArray& tabla : VistasAzar::Tablas())
            for (::Ficha& ficha : m_otro->Lee(tabla.constData(), "ID")) {
                if (ficha.Texto("VISTA") == "1") {
                    m_otro->Bloquea(ficha);
                    m_otro->Modifica(ficha.Pon("VISTA", false));
                }
                for (const QByteArray& campo : VistasAzar::Textos(Busca(m_caja, moTabla, tabla.constData()))) {
                    // A record that was not there at the start has no entry, and operator[] then
                    // gives an empty string, so its texts are emptied.
                    const QString antes = m_alPrincipio[{tabla, ficha.GetRegistro().GetDir(), campo}];
                    if (ficha.Texto(campo.constData()) == antes)
                        continue;
                    m_otro->Bloquea(ficha);
                    m_otro->Modifica(ficha.Pon(campo.constData(), antes));
                }
            }
    } catch (const Aviso& aviso) {
        qWarning("%s", qPrintable(aviso.texto)); // the test has told why
    }
    Suelta();
    // The client is made to look for the changes now, so that the next seed does not begin with
    // old texts in its views.
    GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
}

std::unique_ptr<ZCFormularioDlg> tst_azar_vistas::AbrePagina(const VistasAzar& vistas)
{
    // Views with a table open on one of its stored records, drawn at random, so the table must not
    // be empty. Views without one get a processor that has no record behind it.
    if (!vistas.GetTabla().isEmpty()) {
        const QList<::Ficha> fichas = m_otro->Lee(vistas.GetTabla().constData(), "ID");
        ::Ficha una = fichas.at(Azar(fichas.size()));
        Anota(QString("opens %1").arg(una.GetRegistro().GetDir()));
        return Abre(vistas.GetRaiz()->GetIdentificador().GetID().constData(), vistas.GetTabla().constData(),
                    una.GetRegistro().GetDir());
    }
    auto* procesador = new ZCProcesadorSinOrigenClient(m_cliente->GetRaiz(), vistas.GetRaiz());
    procesador->InitObjetoMain(vistas.GetRaiz());
    auto dialogo = std::make_unique<ZCFormularioDlg>(nullptr);
    const bool bien = dialogo->InitProcesador(procesador);
    // Sale() and Visita() work with m_formulario, so this path, which does not go through Abre(),
    // sets it itself.
    m_formulario = qobject_cast<ZCPVControlFormulario*>(dialogo->GetPVC());
    dialogo->show();
    return bien && QTest::qWaitForWindowExposed(dialogo.get()) ? std::move(dialogo) : nullptr;
}

bool tst_azar_vistas::EnVentana(QWidget* widget, QPoint& lugar, QWidget*& ventana)
{
    // A panel can be a window of its own that is embedded in a graphics scene. Each round maps the
    // point into the current window; if that window is embedded, it goes on through the scene to
    // the viewport that shows it, until a window on the desktop is reached. lugar and ventana are
    // changed on the way, also when the result is false.
    for (;;) {
        ventana = widget->window();
        lugar = widget->mapTo(ventana, lugar);
        // Whatever lies on top at the point must be the widget or something inside it; otherwise
        // another widget covers it and a click would go there.
        const QWidget* encima = ventana->childAt(lugar);
        if (!widget->isVisible() || (encima != widget && !widget->isAncestorOf(encima)))
            return false;
        QGraphicsProxyWidget* panel = ventana->graphicsProxyWidget();
        if (!panel)
            return true;
        const QList<QGraphicsView*> escenas = panel->scene()->views();
        if (escenas.isEmpty())
            return false;
        lugar = escenas.first()->mapFromScene(panel->mapToScene(lugar));
        widget = escenas.first()->viewport();
        // The same test within the scene: another item may lie over the panel.
        if (escenas.first()->itemAt(lugar) != panel)
            return false;
    }
}

/// Of what its surroundings leave to be seen of it.
static QPoint CentroVisto(const QWidget* widget)
{
    QRect rect = widget->rect();
    QPoint aqui;
    // aqui grows to the position of the widget in each parent in turn, so shifting the parent's
    // rectangle by -aqui puts it into the widget's own coordinates. A widget 200 wide at x = 50 in
    // a parent 100 wide keeps 0 to 49, with its centre at 24; its full centre at 99 would lie
    // outside the parent.
    for (const QWidget* w = widget; !w->isWindow() && w->parentWidget(); w = w->parentWidget()) {
        aqui += w->pos();
        rect &= w->parentWidget()->rect().translated(-aqui);
    }
    return rect.center();
}

template<class W>
QList<W*> tst_azar_vistas::EnVista() const
{
    QList<W*> suyos;
    // The result is in no useful order, and includes widgets of other windows, such as the panels
    // that stay open; those are left out by comparing with m_pagina.
    const auto todos = QApplication::allWidgets();
    for (QWidget* uno : todos) {
        auto* widget = dynamic_cast<W*>(uno);
        QPoint lugar = widget ? CentroVisto(uno) : QPoint();
        QWidget* ventana = nullptr;
        if (widget && EnVentana(uno, lugar, ventana) && ventana == m_pagina)
            suyos += widget;
    }
    // In the order of their making, which no address decides.
    std::sort(suyos.begin(), suyos.end(), [](QWidget* a, QWidget* b) {
        // Sorted by the visible centre in the window, from top to bottom, then from left to right,
        // then by width. Azar() picks by index, so the same page has to give the same order in
        // each run.
        QPoint lugares[2] = {CentroVisto(a), CentroVisto(b)};
        QWidget* ventana = nullptr;
        EnVentana(a, lugares[0], ventana);
        EnVentana(b, lugares[1], ventana);
        return std::make_tuple(lugares[0].y(), lugares[0].x(), a->width()) <
               std::make_tuple(lugares[1].y(), lugares[1].x(), b->width());
    });
    return suyos;
}

bool tst_azar_vistas::Clic(QWidget* widget, const QPoint& donde, bool doble, Qt::KeyboardModifiers con)
{
    QPoint lugar = donde;
    QWidget* ventana = nullptr;
    // Nothing is clicked unless the point is in sight and on the page under test. Callers take
    // false as "no step done".
    if (!EnVentana(widget, lugar, ventana) || ventana != m_pagina)
        return false;
    // The click goes to the desktop window at the mapped point, so Qt finds the receiver itself,
    // also inside embedded panels. It may destroy the widget, which is why callers keep a QPointer
    // when they go on using it.
    QWindow* suya = ventana->windowHandle();
    QTest::mouseMove(suya, lugar);
    if (doble)
        QTest::mouseDClick(suya, Qt::LeftButton, con, lugar);
    else
        QTest::mouseClick(suya, Qt::LeftButton, con, lugar);
    QCoreApplication::processEvents();
    return true;
}

tst_azar_vistas::Lugar tst_azar_vistas::DondeSeEscribe(bool& sinPedir) const
{
    Lugar lugar;
    sinPedir = false;
    const QAbstractItemView* celdas = nullptr;
    // Climbs from the focused widget through the views around it. The innermost view with a field
    // of a stored record settles the place; the climb goes on because a block further out can
    // still decide sinPedir.
    for (QWidget* w = QApplication::focusWidget(); w; w = w->parentWidget()) {
        // The first item view met is the one that holds the cell; its current column names the
        // field in a grid.
        if (!celdas)
            celdas = qobject_cast<QAbstractItemView*>(w);
        auto* vista = qobject_cast<ZCPVControl*>(w);
        if (!vista)
            continue;
        const ZCMapObjeto* campo = nullptr;
        ZCFicha* ficha = nullptr;
        if (auto* formulario = qobject_cast<ZCPVControlFormulario*>(vista)) {
            for (const ControlDeFormulario& c : formulario->GetControles())
                if (c.editor && c.editor == QApplication::focusWidget()) {
                    campo = formulario->GetMapCampoControl(c.objeto);
                    ficha = formulario->GetFichaDelControl(formulario->GetNumeroDeControl(c.objeto));
                }
        } else if (auto* pagina = qobject_cast<ZCPVControlFormularioQML*>(vista)) {
            // The QML page has no editor widgets to compare with the focus, so the first text
            // field of its table is taken as the one being written.
            ficha = pagina->GetFichaAtPoint({});
            campo =
                ficha->GetTabla()->GetObjeto(moCampo, Id(VistasAzar::Textos(ficha->GetTabla()).first().constData()));
        } else if (auto* rejilla = dynamic_cast<VistaDeRejilla*>(vista); rejilla && celdas) {
            const ZCMapObjeto* columna =
                GetSubObjeto(vista->GetObjetoMain(), moColumna, celdas->currentIndex().column());
            ficha = rejilla->GetFichaEnEdicion();
            campo = columna ? GetMapCampoContenidoColumna(columna) : nullptr;
        }
        // A record with number 0 is not stored yet, and its field is passed over. Escribe()
        // expects nothing when the place stays empty.
        if (lugar.campo.isEmpty() && campo && ficha && ficha->GetRegistro()->GetDir())
            lugar = {ficha->GetTabla()->GetIdentificador().GetID(), ficha->GetRegistro()->GetDir(),
                     campo->GetIdentificador().GetID()};
        const ZCMapObjeto* objeto = vista->GetObjetoMain();
        // Such a block drops changes without asking when it moves on, so a text in it may be
        // missing later without any message.
        sinPedir = sinPedir || (objeto && objeto->GetTipo() == moBlocFormularios &&
                                GetCambioEnFichaBlocFormularios(objeto) == blocCancela);
        // A panel's widgets end here; the view around it goes on.
        if (!w->parentWidget())
            w = vista->GetParentPVC();
        if (!w)
            break;
    }
    return lugar;
}

void tst_azar_vistas::Escribe()
{
    QList<QWidget*> editores;
    for (QLineEdit* editor : EnVista<QLineEdit>())
        if (editor->isEnabled() && !editor->isReadOnly())
            editores += editor;
    for (QQuickWidget* pagina : EnVista<QQuickWidget>())
        editores += pagina;
    QList<QAbstractItemView*> rejillas;
    // Just grids with rows count, since the row is drawn from those there are.
    for (QAbstractItemView* celdas : EnVista<QAbstractItemView>())
        if (dynamic_cast<VistaDeRejilla*>(celdas->parentWidget()) && celdas->model()->rowCount())
            rejillas += celdas;
    // In one case of four the keyboard goes on by Tab from where it is; otherwise a grid cell or
    // an editor is clicked. If both are there, the grid gets about one case of three.
    const bool conTabulador = !Azar(4);
    bool marcada = conTabulador; // by itself, as cells are that open
    if (conTabulador) {
        Tecla(Qt::Key_Tab);
    } else if (!rejillas.isEmpty() && (editores.isEmpty() || !Azar(3))) {
        QAbstractItemView* celdas = rejillas.at(Azar(rejillas.size()));
        // One of the first five rows, and any column but the first: with four columns 1 + Azar(3)
        // gives 1 to 3. The grid needs at least two columns.
        const QModelIndex celda = celdas->model()->index(Azar(qMin(5, celdas->model()->rowCount())),
                                                         1 + Azar(celdas->model()->columnCount() - 1));
        // A cell that already has a widget is not opened by the double click, so its content is
        // not taken as marked and Ctrl+A has to follow.
        marcada = !celdas->indexWidget(celda);
        if (!Clic(celdas->viewport(), celdas->visualRect(celda).center(), true))
            return;
    } else if (editores.isEmpty()) {
        return;
    } else {
        QWidget* editor = editores.at(Azar(editores.size()));
        if (!Clic(editor, editor->rect().center()))
            return;
    }
    // What has the keyboard now counts, not what was clicked: the click or the Tab may have led
    // elsewhere, or to something that is no editor.
    const QPointer<QWidget> editor = QApplication::focusWidget();
    bool sinPedir = false;
    const Lugar lugar = DondeSeEscribe(sinPedir);
    if ((!qobject_cast<QLineEdit*>(editor) && !qobject_cast<QQuickWidget*>(editor)) || lugar.campo.isEmpty())
        return;
    const QString texto = m_marca + QString::number(++m_textos);
    if (!marcada)
        Tecla(Qt::Key_A, Qt::ControlModifier);
    // In one case of four there is a pause before the fourth letter; -1 matches no index.
    const int piensa = Azar(4) ? -1 : 3;
    for (int i = 0; i < texto.size() && m_pagina; ++i) {
        if (i == piensa)
            Piensa(editor, lugar.campo);
        QTest::keyClick(m_pagina->windowHandle(), texto.at(i).toLatin1());
    }
    Anota("types " + texto + " into " + lugar.Texto() + (SeEditaFila() ? ", in a row" : ""));
    // Just a text that the editor shows in full is expected in the record later. m_dichos is
    // stored with it, so that a message from here on can explain its loss.
    if (editor && TextoDe(*editor, lugar.campo) == texto)
        m_escritos += {texto, lugar, m_dichos, sinPedir};
    else
        Anota("  which the editor does not take");
    if (!Azar(3))
        Tecla(Qt::Key_Tab);
}

void tst_azar_vistas::Piensa(const QPointer<QWidget>& editor, const QByteArray& campo)
{
    const QString antes = editor ? TextoDe(*editor, campo) : QString();
    // A little longer than msReloj, so that what runs at that interval comes due while the word is
    // half written. It must take neither the keyboard nor the letters.
    QTest::qWait(VistasAzar::msReloj + 20);
    if (!editor || editor != QApplication::focusWidget() || TextoDe(*editor, campo) != antes)
        m_mal += antes + " has gone, which somebody was typing";
}

void tst_azar_vistas::EscribeEncima(const QString& texto)
{
    // The old text is deleted first, so an empty texto clears the field.
    Tecla(Qt::Key_A, Qt::ControlModifier);
    Tecla(Qt::Key_Delete);
    // The event carries the letter as text, so names with accents can be typed again too. Key
    // codes of Latin letters are those of the capitals, hence toUpper().
    for (const QChar letra : texto)
        if (m_pagina)
            QTest::sendKeyEvent(QTest::Click, m_pagina->windowHandle(), Qt::Key(letra.toUpper().unicode()), letra, {});
}

void tst_azar_vistas::EscribeEnlace()
{
    QList<ZBoundFieldEdit*> enlaces;
    for (ZBoundFieldEdit* enlace : EnVista<ZBoundFieldEdit>())
        if (enlace->isEnabled() && !enlace->isReadOnly())
            enlaces += enlace;
    if (enlaces.isEmpty())
        return;
    const QPointer<ZBoundFieldEdit> enlace = enlaces.at(Azar(enlaces.size()));
    if (!Clic(enlace, enlace->rect().center()) || !enlace || !enlace->hasFocus())
        return;
    // The text holds the mark of the visit but is not added to m_escritos. If it ends up in a
    // stored text field, Perdidos() reports it as typed by nobody.
    const QString antes = enlace->GetTextoLlano(), texto = "x" + m_marca + QString::number(++m_textos);
    // Messages and questions are added up, since either is a sufficient word about a name that is
    // not found.
    const int avisos = m_dichos + m_preguntas;
    EscribeEncima(texto);
    const bool conEnter = Azar(2);
    Anota("types " + texto + ", which nobody is called, and " + (conEnter ? "Return" : "Tab"));
    if (m_pagina)
        Tecla(conEnter ? Qt::Key_Return : Qt::Key_Tab);
    QTest::qWait(10);
    // A link may keep the unknown name or refuse it with a message. It may not go back to another
    // text in silence.
    if (enlace && enlace->isVisible() && enlace->GetTextoLlano() != texto && m_dichos + m_preguntas == avisos)
        m_mal += texto + " has vanished from its link without a word";
    if (!enlace || !enlace->isVisible())
        return;
    // Nothing else could be stored beside it.
    if (Clic(enlace, enlace->rect().center()) && enlace && enlace->hasFocus())
        EscribeEncima(antes);
}

void tst_azar_vistas::EscribeDetras()
{
    // Tries the text boxes in turn until one takes the keyboard; that one gets a single letter,
    // which must not change it, and the step ends.
    for (QTextEdit* detras : EnVista<QTextEdit>()) {
        const QPointer<QTextEdit> caja(detras);
        if (!Clic(caja->viewport(), caja->viewport()->rect().center()) || !caja || !caja->hasFocus())
            continue;
        const QString antes = caja->toPlainText();
        Tecla(Qt::Key_X);
        if (caja && caja->toPlainText() != antes)
            m_mal += "what belongs to another record takes what is typed, and keeps nothing";
        return;
    }
}

QVector<quint32> tst_azar_vistas::Marcadas() const
{
    QWidget* w = QApplication::focusWidget();
    // Climbs to the grid around the keyboard, and relies on every grid being a VistaDeLista as
    // well. Without a grid or a selection the result is empty.
    while (w && !dynamic_cast<VistaDeRejilla*>(w))
        w = w->parentWidget();
    ZCTabladir marcadas;
    return w && dynamic_cast<VistaDeLista*>(w)->GetMultiSeleccion(marcadas) ? marcadas.GetDirs() : QVector<quint32>();
}

/// A row, a card, a branch, the next sheet of a block; or a key, wherever the keyboard is.
void tst_azar_vistas::Elige()
{
    // Not while a cell is being written, where the key belongs to the editor. Marks that were
    // there before are not counted; the key may add one at most.
    if (!Azar(8) && !SeEditaFila()) {
        const QVector<quint32> antes = Marcadas();
        Anota("presses Ctrl+Space");
        Tecla(Qt::Key_Space, Qt::ControlModifier);
        int otras = 0;
        for (const quint32 n : Marcadas())
            otras += !antes.contains(n);
        if (otras > 1)
            m_mal += "the space bar has marked several records";
        return;
    }
    if (!Azar(4)) {
        static const Qt::Key teclas[] = {Qt::Key_Return, Qt::Key_F2, Qt::Key_Down, Qt::Key_Up, Qt::Key_PageDown};
        const Qt::Key tecla = teclas[Azar(5)];
        Anota("presses " + QKeySequence(tecla).toString());
        return Tecla(tecla);
    }
    const QList<ZCPVControlBlocFormularios*> blocs = EnVista<ZCPVControlBlocFormularios>();
    if (!blocs.isEmpty() && Azar(2)) {
        Anota("turns a sheet");
        return blocs.first()->nextCurrentSelect();
    }
    const QList<QAbstractItemView*> listas = EnVista<QAbstractItemView>();
    if (listas.isEmpty())
        return;
    QAbstractItemView* lista = listas.at(Azar(listas.size()));
    QModelIndexList filas;
    // Rows that are folded away have no valid rectangle and could not be clicked.
    for (int fila = 0; fila < qMin(8, lista->model()->rowCount()); ++fila)
        if (lista->visualRect(lista->model()->index(fila, 0)).isValid())
            filas += lista->model()->index(fila, 0);
    if (filas.isEmpty())
        return;
    const QModelIndex fila = filas.at(Azar(filas.size()));
    // One click in three opens; of the others one in three marks with Ctrl. That makes 3/9 opened,
    // 2/9 marked and 4/9 plain clicks.
    const bool doble = !Azar(3);
    const bool marca = !doble && !Azar(3);
    Anota(QString("%1 row %2 of %3")
              .arg(doble   ? "opens"
                   : marca ? "marks"
                           : "clicks")
              .arg(fila.row())
              .arg(lista->metaObject()->className()));
    // Opening a row may replace the view that held the list, so it is looked at afterwards just if
    // it still exists.
    const QPointer<QAbstractItemView> sigue(lista);
    const bool pulsada =
        Clic(lista->viewport(), lista->visualRect(fila).center(), doble, marca ? Qt::ControlModifier : Qt::NoModifier);
    const auto* rejilla = sigue ? dynamic_cast<VistaDeRejilla*>(sigue->parentWidget()) : nullptr;
    if (marca && pulsada && rejilla && rejilla->EstaEditando() && !rejilla->HaCambiadoFila() && SeEditaFila())
        m_mal += "a click that only marks has opened a cell";
}

/// Into a row in sight, if there is one.
void tst_azar_vistas::OtroEscribe()
{
    // Any table at first. A list in sight may replace it below, together with the number of one of
    // its rows; n stays 0 when none is chosen.
    QByteArray tabla = VistasAzar::Tablas().at(Azar(VistasAzar::Tablas().size()));
    zdir n = 0;
    for (ZCPVControl* vista : EnVista<ZCPVControl>()) {
        auto* lista = qobject_cast<ZCProcesadorLista*>(vista->GetProcesadorInterno());
        const auto* celdas = EsDeFilas(vista) ? vista->findChild<QAbstractItemView*>() : nullptr;
        const auto* rejilla = dynamic_cast<VistaDeRejilla*>(vista);
        // A grid being edited is left out, and each other list is passed over in half of the
        // cases, so the colleague often writes where nobody looks.
        if (!lista || !celdas || !celdas->model()->rowCount() || (rejilla && rejilla->EstaEditando()) || Azar(2))
            continue;
        const int fila = Azar(qMin(5, celdas->model()->rowCount()));
        // The comparison serves as the column: 1 if there is more than one, otherwise 0.
        const QModelIndex celda = celdas->model()->index(fila, celdas->model()->columnCount() > 1);
        QPoint lugar = celdas->visualRect(celda).center();
        QWidget* ventana = nullptr;
        if (EnVentana(celdas->viewport(), lugar, ventana) && ventana == m_pagina) {
            tabla = lista->GetTabla()->GetIdentificador().GetID();
            // Row and position in the list agree just for the views that EsDeFilas() accepts.
            n = lista->GetTabladir().at(uint(fila));
            break;
        }
    }
    const QList<QByteArray> campos = VistasAzar::Textos(Busca(m_caja, moTabla, tabla.constData()));
    // For a row in sight the first text field is taken, because the page is then expected to
    // change its looks; otherwise any field will do.
    const QByteArray campo = n ? campos.first() : campos.at(Azar(campos.size()));
    const QList<::Ficha> fichas = m_otro->Lee(tabla.constData(), "ID");
    ::Ficha una = fichas.at(Azar(fichas.size()));
    for (const ::Ficha& ficha : fichas)
        if (::Ficha(ficha).GetRegistro().GetDir() == n)
            una = ficha;
    const QString texto = "k" + m_marca + QString::number(++m_textos);
    const Lugar lugar{tabla, una.GetRegistro().GetDir(), campo};
    // Taken before the change is stored, or the comparison below could miss it.
    const QImage antes = m_pagina->grab().toImage();
    try {
        m_otro->Bloquea(una);
        m_otro->Modifica(una.Pon(campo.constData(), texto));
        m_otro->Confirma();
        // Remembered after Confirma() has succeeded. On a refusal nothing was written and
        // Perdidos() must not excuse a missing text with it.
        m_ajenos[lugar] = texto;
        Anota("a colleague writes " + texto + " into " + lugar.Texto() + (n ? ", which is in sight" : ""));
    } catch (const Aviso&) {
        Suelta(); // somebody is at it
        return;
    }
    GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
    // Any difference in the picture is enough, within five seconds. The wait also ends when the
    // page has gone.
    if (n && !QTest::qWaitFor([&] { return !m_pagina || m_pagina->grab().toImage() != antes; }, 5000))
        m_mal += "the page does not show what a colleague has written into " + lugar.Texto();
}

bool tst_azar_vistas::EsDeFilas(const ZCPVControl* vista)
{
    return vista->GetTipo() == ZCPVControl::DataViewGrid || vista->GetTipo() == ZCPVControl::DataViewListView;
}

QStringList tst_azar_vistas::MarcasAjenas() const
{
    QStringList mal;
    const QList<ZCPVControl*> vistas = EnVista<ZCPVControl>();
    for (ZCPVControl* vista : vistas) {
        const auto* suya = qobject_cast<ZCProcesadorLista*>(vista->GetProcesadorInterno());
        ZCTabladir marcadas;
        // Looks at views that are no plain rows, such as cards or a tree, and say that they have
        // marked records.
        if (!suya || EsDeFilas(vista) || !dynamic_cast<VistaDeLista*>(vista) ||
            !dynamic_cast<VistaDeLista*>(vista)->GetMultiSeleccion(marcadas))
            continue;
        // Cards are marked themselves, also several.
        bool bien = (marcadas.count() == 1 || vista->GetTipo() == ZCPVControl::DataViewSlot) &&
                    marcadas.Contiene(suya->GetDirSeleccionado());
        // The panel of the current record may be one that the page is too small for.
        for (QWidget* widget : QApplication::allWidgets()) {
            auto* otra = dynamic_cast<ZCPVControl*>(widget);
            if (!otra || !otra->isVisible())
                continue;
            const auto* lista = qobject_cast<ZCProcesadorLista*>(otra->GetProcesadorInterno());
            ZCTabladir suyas;
            // The climb starts at the parent, so a view cannot vouch for itself.
            const ZCPVControl* alrededor = otra->GetParentPVC();
            while (alrededor && alrededor != vista)
                alrededor = alrededor->GetParentPVC();
            if (alrededor && lista && lista->GetTabla() == suya->GetTabla() && dynamic_cast<VistaDeLista*>(otra) &&
                dynamic_cast<VistaDeLista*>(otra)->GetMultiSeleccion(suyas))
                bien = bien || suyas == marcadas;
        }
        if (!bien)
            mal += QString("%1 takes records for marked that are not").arg(vista->GetObjetoMain()->GetNombre());
    }
    return mal;
}

QStringList tst_azar_vistas::Filas(const ZCPVControl* lista)
{
    QStringList filas;
    // Cells hold an ellipsis, as three dots or as one character, until their record is read. The
    // rows are built again until none is left; when the time of qWaitFor runs out, the last state
    // is returned.
    QTest::qWaitFor([&] {
        filas.clear();
        const auto* celdas = lista->findChild<QAbstractItemView*>();
        for (int fila = 0; fila < qMin(5, celdas->model()->rowCount()); ++fila) {
            QStringList textos;
            for (int i = 0; i < celdas->model()->columnCount(); ++i)
                textos += celdas->model()->index(fila, i).data().toString();
            filas += textos.join('|');
        }
        return filas.filter("...").isEmpty() && filas.filter(QChar(0x2026)).isEmpty();
    });
    return filas;
}

QStringList tst_azar_vistas::Atrasadas()
{
    QStringList mal;
    for (ZCPVControl* vista : EnVista<ZCPVControl>()) {
        const auto* rejilla = dynamic_cast<VistaDeRejilla*>(vista);
        // A grid being edited shows what is not stored yet and would differ rightly.
        if ((!EsDeFilas(vista) && vista->GetTipo() != ZCPVControl::DataViewTree) ||
            (rejilla && rejilla->EstaEditando()))
            continue;
        std::unique_ptr<ZCProcesador> copia = CopiaMostrada(*vista->GetProcesadorInterno());
        copia->InitObjetoMain(vista->GetObjetoMain());
        // This window is never shown. It is declared before nueva, so nueva is destroyed first and
        // not a second time by its parent.
        QWidget ventana;
        const std::unique_ptr<ZCPVControl> nueva(ZCPVControl::CrearPVC(copia.get(), false, nullptr, &ventana));
        if (!nueva)
            continue;
        // The view has the processor from here on. When no view was made, copia still deletes it.
        copia.release();
        const QStringList ahora = Filas(nueva.get());
        // The view gets three seconds to catch up with the copy before it counts as outdated.
        if (!QTest::qWaitFor([&] { return Filas(vista) == ahora; }, 3000))
            mal += QString("%1 shows\n%2\nand not\n%3")
                       .arg(vista->GetObjetoMain()->GetNombre(), Filas(vista).join('\n'), ahora.join('\n'));
    }
    return mal;
}

void tst_azar_vistas::Sale()
{
    static const char* const formas[] = {"ACEPTAR", "CANCELAR", "Return", "Escape", "cross"};
    int forma = Azar(5);
    // A key goes where the keyboard is: the cross leaves from anywhere, and "Cancelar" from what cannot be stored.
    for (int vez = 0; vez < 6 && m_pagina && m_pagina->isVisible(); ++vez) {
        if (vez == 2)
            forma = 4;
        if (vez == 4)
            forma = 1;
        Anota(QString("leaves by ") + formas[forma]);
        switch (forma) {
        case 0:
        case 1: {
            auto* boton = qobject_cast<QAbstractButton*>(m_formulario->GetControl(QString(formas[forma])));
            QVERIFY(boton);
            if (forma == 1)
                Renuncia();
            Clic(boton, boton->rect().center());
            break;
        }
        case 2: Tecla(Qt::Key_Return); break;
        case 3: {
            // It gives up a row that is being written, and nothing else.
            bool sinPedir = false;
            const Lugar lugar = SeEditaFila() ? DondeSeEscribe(sinPedir) : Lugar();
            // The texts of the record in the open row are given up. If no row is open, lugar.n is
            // 0, which no entry of m_escritos has, so nothing is marked.
            for (Escrito& escrito : m_escritos)
                escrito.dejado = escrito.dejado || (escrito.lugar.n == lugar.n && escrito.lugar.tabla == lugar.tabla);
            Tecla(Qt::Key_Escape);
            break;
        }
        default: m_pagina->close();
        }
        QTest::qWait(20);
    }
}

QStringList tst_azar_vistas::Perdidos()
{
    std::map<QString, QStringList> hallados;
    std::map<Lugar, QString> guardados;
    for (const QByteArray& tabla : VistasAzar::Tablas()) {
        const QList<QByteArray> campos = VistasAzar::Textos(Busca(m_caja, moTabla, tabla.constData()));
        for (::Ficha& ficha : m_otro->Lee(tabla.constData(), "ID"))
            for (const QByteArray& campo : campos) {
                const QString texto = ficha.Texto(campo.constData());
                // Texts without the mark belong to other visits or to the sample data.
                if (!texto.contains(m_marca))
                    continue;
                const Lugar lugar{tabla, ficha.GetRegistro().GetDir(), campo};
                hallados[texto] += lugar.Texto();
                guardados[lugar] = texto;
            }
    }
    QStringList mal;
    std::map<Lugar, QString> ultimos;
    // Later texts replace earlier ones, so this holds the last text typed into each place.
    for (const Escrito& escrito : qAsConst(m_escritos))
        ultimos[escrito.lugar] = escrito.texto;
    for (const Escrito& escrito : qAsConst(m_escritos)) {
        const QStringList donde = hallados[escrito.texto];
        // What is found is taken out of hallados, so that in the end just texts are left that
        // nobody accounts for.
        hallados.erase(escrito.texto);
        if (donde.isEmpty()) {
            // A missing text is excused if something was typed over it, a colleague wrote there,
            // it was given up, or a message has come since. After typing s2p1n1 and then s2p1n2
            // into one field, just the second has to be there.
            const bool encima = ultimos[escrito.lugar] != escrito.texto || m_ajenos.count(escrito.lugar);
            if (!encima && !escrito.dejado && m_dichos == escrito.dichos)
                mal += escrito.texto + " is lost";
        } else if (donde != QStringList{escrito.lugar.Texto()}) {
            mal += escrito.texto + " stands in " + donde.join(", ");
        }
    }
    for (const auto& ajeno : m_ajenos)
        hallados.erase(ajeno.second);
    // Mixtures end up here: s2p1n1s2p1n2 holds the mark but equals no typed text.
    for (const auto& [texto, donde] : hallados)
        mal += texto + ", which nobody has typed so, stands in " + donde.join(", ");
    return mal;
}

QStringList tst_azar_vistas::Retenidas(const std::set<std::pair<QByteArray, zdir>>& vistas)
{
    QStringList mal;
    for (const auto& [tabla, n] : vistas) {
        // The colleague tries to lock each record that forms have shown. A refusal means that the
        // client still holds it, so call this after the page is retired.
        try {
            ::Ficha una = m_otro->Nueva(tabla.constData());
            for (::Ficha& ficha : m_otro->Lee(tabla.constData(), "ID"))
                if (ficha.GetRegistro().GetDir() == n)
                    una = ficha;
            // Number 0 means that the record was not found again, and there is nothing to lock.
            if (una.GetRegistro().GetDir())
                m_otro->Bloquea(una);
        } catch (const Aviso& aviso) {
            mal += QString("%1 %2 stays locked: %3").arg(QString(tabla)).arg(n).arg(aviso.texto);
        }
    }
    // The colleague's own locks must not outlive the check.
    Suelta();
    return mal;
}

void tst_azar_vistas::MiraNueva(const VistasAzar& vistas)
{
    const QByteArray tabla = vistas.GetTabla();
    // Opening and closing without a key must leave the number of records and the count of messages
    // as they are.
    const int antes = m_otro->Lee(tabla.constData(), "ID").size(), dichos = m_dichos;
    Anota("looks at a new one");
    const auto dialogo = Abre(vistas.GetRaiz()->GetIdentificador().GetID().constData(), tabla.constData(), 0);
    QVERIFY(dialogo);
    QTest::qWait(20);
    dialogo->close();
    QTRY_VERIFY2(!dialogo->isVisible(), "It does not close.");
    if (m_dichos != dichos || m_otro->Lee(tabla.constData(), "ID").size() != antes)
        m_mal += "a new record is stored, or asks for something, though nobody has written in it";
}

void tst_azar_vistas::Visita(const VistasAzar& vistas)
{
    // The number becomes a bool: yes in two visits of three, no in the third.
    m_respuesta = Azar(3);
    m_escritos.clear();
    m_ajenos.clear();
    m_mal.clear();
    if (!vistas.GetTabla().isEmpty() && !Azar(6))
        MiraNueva(vistas);
    std::set<std::pair<QByteArray, zdir>> vistasFichas;
    // The dialog is released from its unique_ptr, since it has to live until RetiraVista() takes
    // it below.
    const QPointer<ZCFormularioDlg> dialogo = m_pagina = AbrePagina(vistas).release();
    QVERIFY(dialogo);
    // One to ten steps, fewer if a step closes the page.
    for (int paso = Azar(10); paso >= 0 && dialogo->isVisible(); --paso) {
        const int que = Azar(12);
        // Of twelve draws six write, three choose a row or press a key, and one each goes to the
        // colleague, to a link and to a foreign text.
        que < 6    ? Escribe()
        : que < 9  ? Elige()
        : que < 10 ? OtroEscribe()
        : que < 11 ? EscribeEnlace()
                   : EscribeDetras();
        QTest::qWait(10);
        m_mal += MarcasAjenas();
        // Collected after each step, because forms come and go and each record shown must be free
        // in the end. New records have number 0 and are left out.
        for (ZCPVControlFormulario* formulario : EnVista<ZCPVControlFormulario>())
            if (formulario->GetDir())
                vistasFichas.insert(
                    {formulario->GetFicha()->GetTabla()->GetIdentificador().GetID(), formulario->GetDir()});
    }
    if (dialogo->isVisible())
        m_mal += Atrasadas();
    Sale();
    if (dialogo->isVisible()) {
        Foto(dialogo, "abierta");
        // QFAIL returns from here, so the changes are discarded first.
        m_formulario->DescartaCambios();
        QFAIL("It does not close.");
    }
    m_pagina.clear();
    RetiraVista(dialogo);
    // processEvents() alone may leave objects given to deleteLater() alive. They have to go before
    // locks are tried and widgets are counted.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    QCoreApplication::processEvents();
    const QStringList mal = m_mal + Perdidos() + Retenidas(vistasFichas);
    QVERIFY2(mal.isEmpty(), qPrintable(mal.join('\n')));
}

void tst_azar_vistas::cadaTextoTieneSuSitio_data() { PonSemillas(4); }

void tst_azar_vistas::cadaTextoTieneSuSitio()
{
    QFETCH(uint, semilla);
    const VistasAzar vistas(m_caja, m_paginas, semilla);
    int widgets = 0;
    for (uint visita = 1; visita <= (EsPruebaLarga() ? 30 : 3); ++visita) {
        // Each visit has a seed of its own, such as 2003 for visit 3 of seed 2, so what it draws
        // does not depend on how much earlier visits have drawn.
        m_azar.seed(semilla * 1000 + visita);
        // The closing letter parts the visit from the counter: text 11 of visit 1 is s2p1n11 and
        // text 1 of visit 11 is s2p11n1, so neither visit finds the other's mark.
        m_marca = QString("s%1p%2n").arg(semilla).arg(visita);
        m_textos = m_dichos = 0;
        m_pasos = QStringList{QString("visit %1").arg(visita)};
        try {
            Visita(vistas);
        } catch (const Aviso& aviso) {
            // qFail() records the failure without returning, so the log is still printed below.
            QTest::qFail(qPrintable(aviso.texto), __FILE__, __LINE__);
        }
        const int ahora = QApplication::allWidgets().size();
        // The first two visits set the measure, as some widgets are made once and kept. With 400
        // and 420 after them, 421 after the third is reported as one left over.
        if (visita <= 2)
            widgets = qMax(widgets, ahora);
        if (!QTest::currentTestFailed() && ahora > widgets)
            QTest::qFail(qPrintable(QString("%1 widgets are left over").arg(ahora - widgets)), __FILE__, __LINE__);
        if (QTest::currentTestFailed()) {
            qInfo("%s\n%s", qPrintable(vistas.GetArbol()), qPrintable(m_pasos.join('\n')));
            return;
        }
    }
}

int main(int argc, char** argv)
{
    AplicacionEnOrden aplicacion(argc, argv);
    tst_azar_vistas prueba;
    // The application is of a class of its own, so main() is written out and does here what
    // QTEST_MAIN would otherwise do.
    QTEST_SET_MAIN_SOURCE_PATH
    return QTest::qExec(&prueba, argc, argv);
}
#include "tst_azar_vistas.moc"
