/*
 * Opens grids in the client m_cliente and compares their cells, footers, copied text and exported
 * XML with the records that m_otro reads or writes on the same server. Values may come after the
 * rows, so many checks wait for EstaCompleta or try again until a time limit. Some tests halt the
 * server through m_ribera to see what the grid does without answers, and let it go on before they
 * check. Records and definitions changed by one test stay for the next, unless the test puts them
 * back.
 */
#include "basegui/models/ZCFootView.h"
#include "clientgui/grids/ZCRejillaModel.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Tabla.h"
#include "core/model/ZCImagen.h"
#include "core/model/ZCMapCaja.h"
#include "core/process/ZCGestorProcesadores.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZUser.h"
#include "core/protocol/ZUserGroup.h"
#include "core/records/ZCCampoObjeto.h"
#include "core/records/ZCTabladir.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/values/Espera.h"
#include "core/values/FormatoNumero.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/grids/BancoRejillas.h"

#include <QClipboard>
#include <QFileDialog>
#include <QHeaderView>
#include <QLineEdit>

#include <ctime>

/// What the grids of the sample solution show, with a real server.
class tst_rejilla : public QObject, private BancoRejillas
{
    Q_OBJECT
private slots:
    // Qt Test runs these slots in the order of their declaration, so each finds the data that
    // those above it have left.
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void init() { m_mensajes.clear(); }
    // A message that reaches onMensaje during a test makes it fail here. Tests that provoke
    // messages on purpose have to clear the list before they end.
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void cadaFotoSeDescomprimeUnaVez(); // before the client knows the articles
    void cadaFotoEstaEnSuSitio();
    void seLeeComoLoLeeLaGente();
    void lasTablasEstaticasSeLeenPorSuNombre();
    void lasSumasSonLasDeTodaLaLista();
    void pintarNoPreguntaAlServidor();
    void seTecleaElNombreQueSeBusca();
    void elEspacioSoloMarca();
    void ordenaPorUnTitulo();
    void loSeleccionadoSigueSeleccionado();
    void loSeleccionadoSeCopia();
    void loCopiadoEsLoQueSeLee();
    void loQueOtroCambiaSeVe();
    void loQueSoloElServidorSabeSigueAlDia();
    void losGuionesVenColumnasYCeldas();
    // These change the solution.
    void loMarcadoLlevaSuSenalYElTextoSuIcono();
    void unaSumaSigueALoQueLee();
    void unaSumaSinUnoDeSusValoresNoEsUnTotal();
    void loOcultoNoSaleYDejaDeVerloQuienYaNoPuede();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // Asks the model of the footer and not its painting, so the column need not be in view. A
    // column without a sum gives an empty text.
    QString Pie(int columna) const
    {
        const auto* pie = m_rejilla->findChild<ZCFootView*>();
        return pie->model()->headerData(columna, Qt::Horizontal).toString();
    }
    /// What the total of the invoices shows. The formula that was there before.
    static ZCFormula PonTotal(const ZCFormula& formula)
    {
        ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
        ZCMapObjeto* columna = GetSubObjetos(caja->GetObjeto(moRejilla, QLatin1String("FACTURAS")), moColumna).at(4);
        caja->SetBloqueada(true); // to be changed
        // Callers keep this and put it back before their first QVERIFY, because a failed check
        // leaves the test at once and the later ones would find the changed formula.
        const ZCFormula antes = GetContenidoCuerpoColumna(columna);
        SetContenidoCuerpoColumna(columna, formula);
        caja->SetBloqueada(false);
        return antes;
    }
};

/// Pictures beside those of the articles, on the server and in memory.
static void PonEstampas(const Solucion& solucion)
{
    // The two tables are alike but for where they live, one on disk and one in memory. Their grids
    // show the record's own picture in column 0 and that of the linked article in column 1.
    for (const auto& [id, residencia] : {std::pair("ESTAMPAS", rtDisco), std::pair("RECORTES", rtMemoria)}) {
        Tabla tabla(solucion.datos, id, id, id);
        tabla.Codigo("Número", gclSiguiente, 4);
        tabla.Contenido("FOTO", "Foto", coDibujo);
        tabla.Enlace("ARTICULO", "Artículo", "ARTICULOS");
        tabla.Indice("ID", "Número", tiClaveUnica, {"ID"});
        SetResidenciaTabla(tabla.Objeto(), residencia);
        Rejilla(solucion.aplicacion, id, id, id, nullptr, {{"#FOTO", "Foto", 60}, {"#ARTICULO.FOTO", "Artículo", 60}});
    }
}

void tst_rejilla::initTestCase()
{
    const QString motivo = Arranca(this, &PonEstampas);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

void tst_rejilla::seLeeComoLoLeeLaGente()
{
    Abre("FACTURAS", "FACTURAS", "FECHA");
    QTRY_VERIFY(EstaCompleta());
    int vencidas = 0;
    for (int fila = 0; fila < 10; ++fila) {
        // The invoice is looked up by the number that the row shows, so the comparison holds
        // whatever the order of the rows.
        const Ficha factura = m_otro->LeeUna("FACTURAS", "NUMERO", Texto(fila, 0));
        QCOMPARE(Texto(fila, 1), factura.Fecha("FECHA").toString("dd/MM/yyyy"));
        // The export role has to give the date as it is read on the screen.
        QCOMPARE(m_tabla->model()->index(fila, 1).data(ZCRejillaModel::RolExportar).toString(), Texto(fila, 1));
        QCOMPARE(Texto(fila, 2), m_otro->LeeUna("CLIENTES", "ID", factura.Texto("CLIENTE")).Texto("NAME"));
        QCOMPARE(Texto(fila, 4), FormatoNumero(factura.Numero("TOTAL"), 1, 2));
        const bool vencida = Texto(fila, 6) == "Vencida";
        vencidas += vencida;
        // Compares two truths, so it fails both for an overdue invoice that is not white and for a
        // white one that is not overdue.
        QCOMPARE(m_tabla->model()->index(fila, 6).data(Qt::ForegroundRole).value<QColor>() == QColor(Qt::white),
                 vencida);
    }
    // Without an overdue invoice among the ten rows, the colour would have been checked in one
    // direction only.
    QVERIFY(vencidas > 0);
    Foto(m_ventana.get(), "facturas");
}

void tst_rejilla::lasTablasEstaticasSeLeenPorSuNombre()
{
    Abre("CLIENTES", "CLIENTES", "NAME");
    QTRY_VERIFY(EstaCompleta());
    // Read in the order of the same index as the grid, so the first record is the one in row 0.
    // The record holds a letter, and the cell has to show its name: "H" reads "Hotel".
    const QString tipo = m_otro->Lee("CLIENTES", "NAME").first().Texto("TIPO");
    const QHash<QString, QString> nombres{{"C", QString::fromUtf8("Cafetería")},
                                          {"R", "Restaurante"},
                                          {"H", "Hotel"},
                                          {"T", "Tienda"},
                                          {"P", "Particular"}};
    QCOMPARE(Texto(0, 2), nombres.value(tipo));
}

void tst_rejilla::lasSumasSonLasDeTodaLaLista()
{
    Abre("FACTURAS", "FACTURAS", "FECHA");
    ZCDecimal total;
    // The expected total comes from all the records, however few of them the window has room for.
    const QList<Ficha> facturas = m_otro->Lee("FACTURAS", "FECHA");
    for (const Ficha& factura : facturas)
        total += factura.Numero("TOTAL");
    QTRY_COMPARE(Pie(4), FormatoNumero(total, 1, 2));
    // They follow the list.
    const Ficha primera = m_otro->LeeUna("FACTURAS", "NUMERO", m_rejilla->data(0, 0));
    m_rejilla->RemoveAt(0);
    // Only the list has lost the invoice, not the server, so the new total is the old one less
    // that amount.
    QTRY_COMPARE(Pie(4), FormatoNumero(total - primera.Numero("TOTAL"), 1, 2));
    QCOMPARE(Pie(0), QString());
}

/// What is not kept is decoded whenever the list is painted.
void tst_rejilla::cadaFotoSeDescomprimeUnaVez()
{
    // Decoded at full size each picture takes 1600 × 1600 × 4 bytes, about 10 MB, which puts a
    // load on whatever keeps them.
    QImage foto(1600, 1600, QImage::Format_RGB32);
    foto.fill(Qt::red);
    const QList<Ficha> articulos = m_otro->Lee("ARTICULOS", "ID");
    for (Ficha articulo : articulos) {
        // A record is locked before it is changed, here as in the other tests that modify one
        // through m_otro.
        m_otro->Bloquea(articulo);
        articulo.PonImagen("FOTO", foto);
        m_otro->Modifica(articulo);
    }
    m_otro->Confirma();
    Abre("ARTICULOS", "ARTICULOS", "ID");
    const auto fotos = [this] {
        QVector<qint64> claves; // of an image that is decoded again it is another one
        for (int fila = 0; fila < m_tabla->model()->rowCount(); ++fila)
            claves.append(m_tabla->model()->index(fila, 0).data().value<QImage>().cacheKey());
        return claves;
    };
    // A null QImage has the cache key 0, so this waits until each row has its picture. With no
    // rows it would pass at once, which the comparison of sizes below rules out.
    QTRY_VERIFY(!fotos().contains(0));
    const QVector<qint64> primeras = fotos();
    QCOMPARE(primeras.size(), articulos.size());
    // Copies of a QImage share their key, while decoding the same bytes again gives a new one.
    // Equal lists therefore mean that the second reading decoded nothing.
    QCOMPARE(fotos(), primeras);
}

void tst_rejilla::cadaFotoEstaEnSuSitio()
{
    const auto foto = [](const QColor& color) {
        QImage imagen(20, 20, QImage::Format_RGB32);
        imagen.fill(color);
        return imagen;
    };
    // Names the colour of the first pixel of both columns, row by row. A missing picture adds an
    // empty name, so it leaves a gap in the text and cannot pass for another.
    const auto colores = [this] {
        QStringList nombres;
        for (int fila = 0; fila < m_tabla->model()->rowCount(); ++fila)
            for (int columna : {0, 1}) {
                const auto imagen = m_tabla->model()->index(fila, columna).data().value<QImage>();
                nombres << (imagen.isNull() ? QString() : imagen.pixelColor(0, 0).name());
            }
        return nombres.join(' ');
    };
    Ficha articulo = m_otro->LeeUna("ARTICULOS", "ID", "GRA001");
    m_otro->Bloquea(articulo);
    articulo.PonImagen("FOTO", foto(Qt::red));
    m_otro->Modifica(articulo);
    // Each table counts its contents: these two get the same number.
    const QString clave = m_otro->LeeUna("ARTICULOS", "ID", "GRA001").Texto("FOTO");
    Ficha estampa = m_otro->Nueva("ESTAMPAS");
    m_otro->Agrega(estampa.Pon("ARTICULO", "GRA001"));
    // Every change of the picture moves the number of the ESTAMPAS contents on, until it reaches
    // that of the article. The record was added without a picture, so the loop starts from an
    // earlier number.
    while (m_otro->Lee("ESTAMPAS", "ID").first().Texto("FOTO") < clave) {
        estampa.PonImagen("FOTO", foto(Qt::green));
        m_otro->Modifica(estampa);
    }
    m_otro->Confirma();
    // The loop would also stop at a number beyond the article's. Only with equal numbers can the
    // two pictures be taken for each other, which is what the grid is tried with.
    QCOMPARE(m_otro->Lee("ESTAMPAS", "ID").first().Texto("FOTO"), clave);
    Abre("ESTAMPAS", "ESTAMPAS", "ID");
    // Green is the record's own picture and red that of the article. If pictures were kept by
    // number alone, both cells would have the same colour.
    QTRY_COMPARE(colores(), QString("#00ff00 #ff0000"));

    ZCTabladir recortes;
    for (const Qt::GlobalColor color : {Qt::green, Qt::blue}) {
        // These records live in memory, so m_cliente makes them itself, and they are opened as a
        // list of their own instead of by an index.
        const auto recorte = m_cliente->NuevaFicha("RECORTES");
        recorte->InitContenidos();
        recorte->SetCampo(recorte->GetRegistro()->GetDiseno().PosicionCampo(Id("ARTICULO")), QString("GRA001"));
        recorte->GetRegistro()->NewCampoObjeto(Id("FOTO"))->SetImage(foto(color), "PNG");
        QVERIFY(recorte->Agregar(0));
        recortes.Add(recorte->GetDir());
    }
    Abre("RECORTES", "RECORTES", recortes);
    // Two rows of two pictures: green and then blue for the records, each followed by the red of
    // the one article they share.
    QTRY_COMPARE(colores(), QString("#00ff00 #ff0000 #0000ff #ff0000"));
    const auto una = [this] { return m_tabla->model()->index(0, 0).data().value<QImage>().cacheKey(); };
    const qint64 descomprimida = una();
    colores();
    // Between the two readings all the other cells were read as well, and the first picture must
    // not have been decoded anew because of them.
    QCOMPARE(una(), descomprimida);
}

void tst_rejilla::loMarcadoLlevaSuSenalYElTextoSuIcono()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* rejilla = caja->GetObjeto(moRejilla, QLatin1String("ARTICULOS"));
    SetModoVerCabecerasRejilla(rejilla, cabHorizontalYVertical);
    SetMultiseleccionRejilla(rejilla, true);
    SetToggleCabeceraVertical(rejilla, true);
    SetCampoIconoCuerpoColumna(GetSubObjetos(rejilla, moColumna).at(0), Formula("#FOTO"));
    Abre("ARTICULOS", "ARTICULOS", "ID");
    QTRY_VERIFY(EstaCompleta());
    const auto* modelo = m_tabla->model();
    // The mark is the decoration of the vertical header, apart from its text.
    const auto senal = [modelo](int fila) { return modelo->headerData(fila, Qt::Vertical, Qt::DecorationRole); };
    m_rejilla->SelectPundir(1);
    QVERIFY(senal(1).isValid() && !senal(0).isValid());
    // The header has no row numbers, only the mark, and so it can stay as narrow as the next check
    // asks.
    QVERIFY(!modelo->headerData(1, Qt::Vertical).isValid());
    QCOMPARE(m_tabla->verticalHeader()->width(), 24);
    // Small, beside the text.
    QTRY_COMPARE(modelo->index(0, 0).data(Qt::DecorationRole).type(), QVariant::Icon);
    Foto(m_ventana.get(), "marcadas");
}

void tst_rejilla::unaSumaSinUnoDeSusValoresNoEsUnTotal()
{
    // For the invoice with ID 3 the formula turns to #NADA, so one value is lacking while all the
    // others are there. The footer has to show a dash then, and not the sum of the rest.
    const ZCFormula buena = PonTotal(Formula("if(#ID=3,#NADA,#TOTAL)"));
    Abre("FACTURAS", "FACTURAS", "FECHA");
    // qWaitFor reports a failure without leaving the test, so the formula can be put back before
    // the result is checked.
    const bool dicho = QTest::qWaitFor([this] { return Pie(4) == QString::fromUtf8("—"); });
    PonTotal(buena);
    // What the formula has caused to be reported is expected here and would otherwise fail the
    // test in cleanup().
    m_mensajes.clear();
    QVERIFY2(dicho, qPrintable(Pie(4)));
}

/// A colleague changes the terms of payment, and no invoice.
void tst_rejilla::unaSumaSigueALoQueLee()
{
    // The days are in the linked record, so the sum can change although no invoice does.
    const ZCFormula buena = PonTotal(Formula("#FORMA_PAGO.DIAS"));
    Abre("FACTURAS", "FACTURAS", "FECHA");
    // Works out the expected sum afresh from the server each time, once before the change and once
    // after it. Invoices without terms of payment add nothing.
    const auto suma = [this] {
        ZCDecimal dias;
        for (const Ficha& factura : m_otro->Lee("FACTURAS", "FECHA"))
            if (const QString forma = factura.Texto("FORMA_PAGO"); !forma.isEmpty())
                dias += m_otro->LeeUna("FORMAS_PAGO", "ID", forma).Numero("DIAS");
        return FormatoNumero(dias, 1, 2);
    };
    const QString antes = suma();
    const bool bien = QTest::qWaitFor([&] { return Pie(4) == antes; });
    // The terms are those of the first invoice, so at least one value in the sum depends on the
    // record that is changed.
    Ficha forma = m_otro->LeeUna("FORMAS_PAGO", "ID", m_otro->Lee("FACTURAS", "FECHA").first().Texto("FORMA_PAGO"));
    m_otro->Bloquea(forma);
    m_otro->Modifica(forma.Pon("DIAS", 47));
    m_otro->Confirma();
    const QString despues = suma();
    // The grid is not told of the change and has to learn of it by itself, hence the long limit.
    const bool sigue = QTest::qWaitFor([&] { return Pie(4) == despues; }, 40000);
    // A price for all, which is in no record.
    PonTotal(Formula("$ribera.zcd@PUERTO_LECTORES"));
    Abre("FACTURAS", "FACTURAS", "FECHA");
    // The variable counts as 0 for each row at first, so the sum is zero and not a dash.
    const bool sinPrecio = QTest::qWaitFor([&] { return Pie(4) == "0,00"; });
    m_otro->PonVariable("PUERTO_LECTORES", 2);
    m_rejilla->RefrescarVariableGlobal(ZCIdentificadorPrimario("PUERTO_LECTORES"));
    // Each row adds the same 2, so with 30 rows the footer would read "60,00".
    const QString doble = FormatoNumero(ZCDecimal(2 * m_tabla->model()->rowCount()), 1, 2);
    const bool conPrecio = QTest::qWaitFor([&] { return Pie(4) == doble; });
    // Kept for the failure message, because the footer may change as soon as the variable and the
    // formula are put back.
    const QString visto = Pie(4);
    m_otro->PonVariable("PUERTO_LECTORES", 0);
    PonTotal(buena);
    // The last condition makes sure that 47 days was a real change. With equal sums the footer
    // would be right without having followed anything.
    QVERIFY2(bien && sigue && antes != despues, qPrintable(antes + ", " + despues));
    QVERIFY2(sinPrecio && conPrecio, qPrintable(visto + ", " + doble));
}

/// Prices are for administrators, and one column is there for other programs alone.
void tst_rejilla::loOcultoNoSaleYDejaDeVerloQuienYaNoPuede()
{
    const Acceso& acceso = m_ribera->GetAcceso();
    QString admin, raiz, motivo;
    unsigned short error = 0;
    // Two sessions are needed: admin manages groups and users, while raiz is for the server that
    // runs the solutions.
    QCOMPARE(GetGestorEnganchesClient()->RemotoAdminConectar(acceso.url, acceso.usuario, acceso.password, admin), 0);
    QCOMPARE(GetGestorEnganchesClient()->RemotoRunConectar(acceso.url, acceso.usuario, acceso.password, raiz), 0);
    ZUserGroup ventas;
    ventas.setName("ventas");
    QList<ZCInstanciaApp> apps;
    QList<ZCInstanciaDatos> datos;
    QVERIFY(RemotoRunGetInstanciasApp(acceso.url, raiz, apps) &&
            RemotoRunGetInstanciasDatos(acceso.url, raiz, datos, false));
    // The group may use every application and all data, so that the only right taken from her
    // later is that of an administrator.
    for (const ZCInstanciaApp& app : qAsConst(apps))
        ventas.addAppPermission(app.m_numero);
    for (const ZCInstanciaDatos& dato : qAsConst(datos))
        ventas.addDataPermission(dato.m_numero);
    QVERIFY(RemotoAdminAddGrupoUsuarios(acceso.url, admin, ventas, &error));
    ZUser eva;
    eva.setName("eva");
    eva.SetPassword("suya");
    // The order counts: the group has gone to the server before its id is used for the user.
    eva.addGroup(ventas.id());
    eva.setAdministrator(true);
    QVERIFY(RemotoAdminAddUsuario(acceso.url, admin, eva, &error));

    // The window goes first, since its grid works with the client that is dropped next.
    m_ventana.reset();
    m_cliente.reset();
    GetEstibador()->GetCaja("ribera.zca")->SetUnModified(); // or nobody could enter
    m_cliente = ClienteRun::Entra(acceso.url, "eva", "suya", {}, &motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    // Sets when column i of the articles is visible, and its title if one is given. The title also
    // names the element in the exported XML, without its blanks: "Precio secreto" becomes
    // <Preciosecreto>.
    const auto pon = [caja](int i, const ZCFormula& condicion, const char* titulo) {
        caja->SetBloqueada(true); // to be changed
        ZCMapObjeto* columna = GetSubObjetos(caja->GetObjeto(moRejilla, QLatin1String("ARTICULOS")), moColumna).at(i);
        SetCondicionDeVisibleColumna(columna, condicion);
        if (titulo)
            columna->SetNombres(ZCStringsMapIdiomas(QString::fromUtf8(titulo)));
        caja->SetBloqueada(false);
    };
    // Column 3 is never visible to anybody, and column 4 only to administrators.
    pon(3, Formula("0"), "Para otros");
    pon(4, Formula("sysIsAdministrator"), "Precio secreto");
    Abre("ARTICULOS", "ARTICULOS", "ID");
    const QTemporaryDir carpeta;
    // The export does not return until its dialogs are closed, so a timer plays the user every 20
    // ms: it fills in and accepts the file dialog, then accepts the message that follows. If no
    // file was written, the result is an empty text.
    const auto exporta = [&](const char* nombre) {
        QTimer usuario;
        connect(&usuario, &QTimer::timeout, [&] {
            QWidget* modal = QApplication::activeModalWidget();
            if (auto* ficheros = qobject_cast<QFileDialog*>(modal)) {
                ficheros->findChild<QLineEdit*>()->setText(carpeta.filePath(nombre));
                // QFileDialog::accept() is protected, so it is called by name through the
                // meta-object.
                QMetaObject::invokeMethod(ficheros, "accept");
            } else if (auto* hecho = qobject_cast<QMessageBox*>(modal)) {
                hecho->accept();
            }
        });
        usuario.start(20);
        m_rejilla->onExportarXml();
        QFile fichero(carpeta.filePath(nombre));
        return fichero.open(QIODevice::ReadOnly) ? QString::fromUtf8(fichero.readAll()) : QString();
    };
    QString xml = exporta("antes.xml");
    QVERIFY(!m_rejilla->isColumnHidden(4));
    // The column that is hidden from everybody is exported all the same, while the one for
    // administrators is there because she still is one.
    QVERIFY2(xml.contains("<Preciosecreto>") && xml.contains("<Paraotros>"), qPrintable(xml.left(2000)));

    // She is none any more, and signs in again.
    eva.m_password.clear(); // it stays
    eva.setAdministrator(false);
    QVERIFY(RemotoAdminModUsuario(acceso.url, admin, eva, &error));
    ZUser quien;
    // The change of the user has ended her session, so a request with the old one must fail.
    QVERIFY(!RemotoRunGetCurrentUser(acceso.url, m_cliente->GetRaiz()->GetEnganche(), quien));
    QCOMPARE(GetGestorEnganchesClient()->RemotoRunConectar(acceso.url, "eva", "suya", raiz), 0);
    // Connected before the session is renewed, or the grid would miss the refresh that comes with
    // it.
    connect(m_cliente.get(), &ClienteRun::refrescoCache, m_rejilla, &ZCPVControl::Refrescar); // as the window does
    QVERIFY2(m_cliente->Renueva(raiz, &motivo), qPrintable(motivo));
    // The lost session may have been reported, and that is no failure of this test.
    m_mensajes.clear();
    // The grid has not been opened again: the column must go from the one that is already on the
    // screen, and from its export too.
    QVERIFY(m_rejilla->isColumnHidden(4));
    xml = exporta("despues.xml");
    QVERIFY2(!xml.contains("<Preciosecreto>") && xml.contains("<Paraotros>"), qPrintable(xml.left(2000)));
}

/// Milliseconds that the processor has spent on this thread.
static qint64 Trabajo()
{
    timespec t;
    // This clock stands still while the thread sleeps or waits, so it tells the client's own work
    // from the time spent on other processes.
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &t);
    // With 2 s and 345678901 ns the result is 2345; the rest is cut off. Only the difference
    // between two calls means anything.
    return t.tv_sec * 1000LL + t.tv_nsec / 1000000;
}

void tst_rejilla::pintarNoPreguntaAlServidor()
{
    m_ventana.reset();
    // A new client knows no value yet, so painting has the strongest reason to ask the server.
    m_cliente.reset(); // with its caches
    m_cliente = m_ribera->Entra();
    ZCTabladir todos;
    // The list is made from records that m_otro has read, so the new client gets the rows without
    // having seen their values.
    for (Ficha& ficha : m_otro->Lee("LINEAS", "ID"))
        todos.Add(ficha.GetRegistro().GetDir());
    Abre("LINEAS", "LINEAS", todos);
    // From here on nothing is answered. The grid is already open, and what follows only scrolls
    // and paints.
    m_ribera->Detiene();
    QElapsedTimer reloj;
    qint64 peor = 0, peorTrabajo = 0;
    for (int fila = 0; fila < m_tabla->model()->rowCount(); fila += 10) {
        reloj.start();
        const qint64 antes = Trabajo();
        m_tabla->scrollTo(m_tabla->model()->index(fila, 0), QAbstractItemView::PositionAtTop);
        // grab() paints the page before it returns, so its cost falls within the measured time.
        m_tabla->grab();
        QCoreApplication::processEvents();
        peor = qMax(peor, reloj.elapsed());
        peorTrabajo = qMax(peorTrabajo, Trabajo() - antes);
    }
    // Has to come before the check, because a failure there would leave the server halted for the
    // following tests.
    m_ribera->Sigue();
    // On a busy machine much of the time is that of others.
    qInfo("the slowest page took %lld ms, and at most %lld ms of work", peor, peorTrabajo);
    // The limit is on elapsed time, not on work: a single page that waits for the server is enough
    // to exceed it.
    QVERIFY(peor < msSinEsperar);
    // The cells that were painted without their values have to be filled once the server answers.
    QTRY_VERIFY(EstaCompleta());
}

void tst_rejilla::seTecleaElNombreQueSeBusca()
{
    const auto pon = [this](const QString& nombre) {
        Ficha cliente = m_otro->Nueva("CLIENTES");
        m_otro->Agrega(cliente.Pon("NAME", nombre));
    };
    for (int i = 0; i < 1500; ++i) // far more than have been read when the first letter comes
        pon(QStringLiteral("Almacén %1").arg(i));
    // One name is the beginning of the other. Typing the short one has to stop at the short one,
    // and the words that follow must lead on to the long one.
    pon("Molinillo manual de viaje");
    pon("Molinillo manual");
    m_otro->Confirma();
    Abre("CLIENTES", "CLIENTES", "NAME");
    // The keyboard is in the column of the codes, where no name begins.
    m_tabla->setCurrentIndex(m_tabla->model()->index(0, 0));
    for (const char* nombre : {"Molinillo manual", "Molinillo manual de viaje"}) {
        // Typed in small letters, although the names begin with a capital: the case must not
        // matter.
        QTest::keyClicks(m_tabla, QString(nombre).toLower());
        QTRY_COMPARE(Texto(m_tabla->currentIndex().row(), 1), QString(nombre));
        QTest::qWait(QApplication::keyboardInputInterval() + 100); // the next one is another name
    }
    // This list begins with their pictures.
    Abre("ARTICULOS", "ARTICULOS", "FAMILIA");
    QTRY_VERIFY(EstaCompleta());
    m_tabla->setCurrentIndex(m_tabla->model()->index(0, 0));
    // The first text is a code and the second a name, so they are found in different columns. The
    // check reads whichever cell is current, and so the cursor must have moved to the column of
    // the match.
    for (const char* tecleado : {"LIB002", "molinillo manual de"}) {
        QTest::keyClicks(m_tabla, tecleado);
        QTRY_VERIFY(Texto(m_tabla->currentIndex().row(), m_tabla->currentIndex().column())
                        .startsWith(QLatin1String(tecleado), Qt::CaseInsensitive));
        QTest::qWait(QApplication::keyboardInputInterval() + 100);
    }
    m_tabla->setCurrentIndex(m_tabla->model()->index(3, 0));
    QTest::keyClicks(m_tabla, "+"); // nothing that a name could begin with
    QCOMPARE(m_tabla->currentIndex().row(), 3);
}

/// Every name begins with a blank text.
void tst_rejilla::elEspacioSoloMarca()
{
    Abre("CLIENTES", "CLIENTES", "NAME");
    QTRY_VERIFY(EstaCompleta());
    m_tabla->setSelectionMode(QAbstractItemView::ExtendedSelection);
    // Row 4 is neither the first nor the last, so a jump caused by the key would show.
    const QPoint nombre = m_tabla->visualRect(m_tabla->model()->index(4, 1)).center();
    QTest::mouseClick(m_tabla->viewport(), Qt::LeftButton, {}, nombre);
    // Sent to the window, which hands it on to whatever has the focus, as with a real keyboard.
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_Space, Qt::ControlModifier);
    QCOMPARE(m_tabla->currentIndex().row(), 4);
    ZCTabladir marcadas;
    m_rejilla->GetMultiSeleccion(marcadas);
    // Ctrl and the space bar may mark or unmark the clicked row, but nothing else.
    QVERIFY(marcadas.count() <= 1);
}

void tst_rejilla::ordenaPorUnTitulo()
{
    Abre("ARTICULOS", "ARTICULOS", "FAMILIA");
    QHeaderView* cabecera = m_tabla->horizontalHeader();
    // Qt gives -1 when no title has the mark: the list is in the order of an index and not of a
    // column.
    QCOMPARE(cabecera->sortIndicatorSection(), -1);
    m_rejilla->SelectPundir(3);
    const zdir actual = m_rejilla->GetDirActual();
    // Clicks 10 pixels into the title, by its position on the screen, so the column has to be in
    // view.
    const auto pulsa = [&](int columna) {
        QTest::mouseClick(cabecera->viewport(), Qt::LeftButton, {},
                          {cabecera->sectionViewportPosition(columna) + 10, cabecera->height() / 2});
    };
    // Compared as numbers because as texts "10" would come before "9". The order is judged by the
    // first and last rows, which therefore must not have equal values.
    const auto primero = [&] { return m_rejilla->data(0, 6).toInt(); };
    const auto ultimo = [&] { return m_rejilla->data(m_rejilla->listSize() - 1, 6).toInt(); };
    pulsa(6); // a number, not a text
    QVERIFY(primero() < ultimo());
    pulsa(6);
    QVERIFY(primero() > ultimo());
    QCOMPARE(cabecera->sortIndicatorSection(), 6);
    // The row numbers have changed, but the record that was current still is, and the selection
    // has moved to its new row.
    QCOMPARE(m_rejilla->GetDirActual(), actual);
    QVERIFY(m_tabla->selectionModel()->isRowSelected(int(m_rejilla->GetCurrentPundir()), {}));
    // Another order has no mark.
    m_rejilla->invert();
    QCOMPARE(cabecera->sortIndicatorSection(), -1);
}

void tst_rejilla::loSeleccionadoSigueSeleccionado()
{
    Abre("ARTICULOS", "ARTICULOS", "FAMILIA");
    m_tabla->setSelectionMode(QAbstractItemView::ExtendedSelection);
    ZCTabladir dos, despues;
    for (unsigned int i : {2U, 5U})
        dos.Add(m_rejilla->GetLista()->GetTabladir().at(i));
    m_rejilla->SetMultiSeleccion(dos);
    m_rejilla->setRowVisible(3, false);
    // Turned round, row 3 becomes row listSize() - 4: of 20 rows, 0 to 19, it is now row 16.
    m_rejilla->invert();
    // Nor does a row come back that a script has hidden.
    for (int i = 0; i < m_rejilla->listSize(); ++i)
        QCOMPARE(m_rejilla->isRowHidden(i), i == m_rejilla->listSize() - 4);
    QVERIFY(m_rejilla->GetMultiSeleccion(despues));
    QCOMPARE(despues.count(), 2U);
    // The selection is compared by record, since rows 2 and 5 are now counted from the other end.
    QVERIFY(despues.Contiene(dos.at(0)) && despues.Contiene(dos.at(1)));
}

/// Also what nobody has seen yet, and without the columns that are hidden.
void tst_rejilla::loSeleccionadoSeCopia()
{
    m_ventana.reset();
    m_cliente.reset(); // with its caches
    m_cliente = m_ribera->Entra();
    Abre("ARTICULOS", "ARTICULOS", "FAMILIA");
    m_tabla->setSelectionMode(QAbstractItemView::ExtendedSelection);
    m_rejilla->setColumnVisible(1, false);
    // Column 2 now stands first on the screen, and the copy has to follow that order and not the
    // one of the definition.
    m_tabla->horizontalHeader()->moveSection(2, 0);
    m_rejilla->selectAll();
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_C, Qt::ControlModifier);
    const QStringList filas = QApplication::clipboard()->text().split('\n');
    const int ultima = m_rejilla->listSize() - 1;
    // Each row ends with a line break, so splitting leaves an empty piece at the end: 20 rows give
    // ultima = 19 and 21 pieces. The last row is therefore at ultima.
    QCOMPARE(filas.size(), ultima + 2);
    // Dots instead of a value would mean that a cell was copied before it was read.
    QVERIFY(!filas.join('\n').contains("..."));
    QCOMPARE(filas.at(ultima).split('\t').size(), m_rejilla->visibleColumnCount());
    QCOMPARE(filas.at(ultima).section('\t', 0, 0), m_rejilla->data(ultima, 2));
    // Nor is the cell under the cursor, when that stands in one of them.
    m_rejilla->ClearMultiSeleccion();
    m_tabla->setCurrentIndex(m_tabla->model()->index(0, 1));
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_C, Qt::ControlModifier);
    // With nothing selected and the cursor in hidden column 1, the copy takes the text of column
    // 2, the first one that is shown.
    QCOMPARE(QApplication::clipboard()->text(), m_rejilla->data(0, 2));
}

/// And not what is stored.
void tst_rejilla::loCopiadoEsLoQueSeLee()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    // One grid for each way in which the stored value differs from what is read: formatted text, a
    // yes or no, and a text too long for its cell.
    Rejilla(caja, "DESCRITOS", "Artículos", "ARTICULOS", nullptr, {{"#DESCRIPCION", "Descripción", 300}});
    Rejilla(caja, "SERVIDAS", "Líneas", "LINEAS", nullptr, {{"#SERVIDA", "Servida", 90}});
    Rejilla(caja, "ANOTADOS", "Clientes", "CLIENTES", nullptr, {{"#NOTAS", "Notas", 300}});
    caja->SetBloqueada(false);
    Ficha articulo = m_otro->Lee("ARTICULOS", "ID").first();
    m_otro->Bloquea(articulo);
    articulo.PonTexto("DESCRIPCION", "<p>De <b>Colombia</b></p>");
    m_otro->Modifica(articulo);
    Ficha cliente = m_otro->Lee("CLIENTES", "ID").first();
    m_otro->Bloquea(cliente);
    const QString larga(4500, 'x');
    cliente.PonTexto("NOTAS", larga);
    m_otro->Modifica(cliente);
    ZCTabladir lineas;
    NuevaFactura({"GRA001"}, lineas);
    const auto copia = [this] {
        // Copies the first row, so the changed article and customer have to be the first by ID, as
        // they were chosen above.
        m_rejilla->SelectPundir(0);
        QTest::keyClick(m_ventana->windowHandle(), Qt::Key_C, Qt::ControlModifier);
        return QApplication::clipboard()->text();
    };
    Abre("DESCRITOS", "ARTICULOS", "ID");
    QCOMPARE(copia(), QString("De Colombia"));
    Abre("SERVIDAS", "LINEAS", lineas);
    QCOMPARE(copia(), QString("No"));
    Abre("ANOTADOS", "CLIENTES", "ID");
    QCOMPARE(copia(), larga); // of which the cell shows the beginning
}

void tst_rejilla::loQueOtroCambiaSeVe()
{
    Abre("ARTICULOS", "ARTICULOS", "FAMILIA");
    QTRY_VERIFY(EstaCompleta());
    // Column 1 holds the code, so the record that is changed is the one the grid shows in row 0.
    Ficha articulo = m_otro->LeeUna("ARTICULOS", "ID", Texto(0, 1));
    m_otro->Bloquea(articulo);
    articulo.Pon("NAME", "Cafetera para uno");
    m_otro->Modifica(articulo);
    m_otro->Confirma();
    QTRY_COMPARE_WITH_TIMEOUT(Texto(0, 2), QString("Cafetera para uno"), 40000);
}

/// Only the server knows the last invoice of a customer. It is asked again when invoices change, and only then.
void tst_rejilla::loQueSoloElServidorSabeSigueAlDia()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    ZCMapObjeto* columna = GetSubObjetos(caja->GetObjeto(moRejilla, QLatin1String("CLIENTES")), moColumna).at(1);
    caja->SetBloqueada(true);
    // The date belongs to the invoice to which the customer links, so it changes without any
    // change to the customer's own fields.
    SetContenidoCuerpoColumna(columna, Formula("#ULTIMA_FACTURA.FECHA"));
    caja->SetBloqueada(false);
    Abre("CLIENTES", "CLIENTES", "ID");
    QTRY_VERIFY(EstaCompleta());
    const QString antes = Texto(0, 1);
    // The invoice is for the first customer by ID, who is in row 0, and its year is one that can
    // be recognised in the cell.
    m_otro->Agrega(m_otro->Nueva("FACTURAS")
                       .Pon("CLIENTE", m_otro->Lee("CLIENTES", "ID").first().Texto("ID"))
                       .Pon("FECHA", QDate(2031, 5, 17))
                       .Pon("ESTADO", "P"));
    m_otro->Confirma();
    // A different text is not enough, since it might be what stands there while the new value is
    // on its way.
    QTRY_VERIFY_WITH_TIMEOUT(Texto(0, 1) != antes && EstaCompleta(), 40000);
    QVERIFY2(Texto(0, 1).contains("31"), qPrintable(Texto(0, 1)));

    // Goes on until 300 ms pass without a request about invoices, so that none left over from this
    // change is counted below.
    do // the other rows follow
        QTest::qWait(300);
    while (!m_ribera->Peticiones().filter("FACTURAS").isEmpty());
    // Has to be there before the article is changed, or the signal could come unnoticed.
    QSignalSpy cambios(GetGestorProcesadores(), &ZCGestorProcesadores::fichasCambiadas);
    Ficha articulo = m_otro->Lee("ARTICULOS", "ID").first();
    m_otro->Bloquea(articulo);
    m_otro->Modifica(articulo.Pon("NAME", "Con otro nombre"));
    m_otro->Confirma();
    QTRY_VERIFY_WITH_TIMEOUT(cambios.count() && cambios.last().first().toStringList().contains("ARTICULOS"), 40000);
    // Gives the grid time to react. Checked at once, the absence of requests would prove nothing.
    QTest::qWait(200);
    QVERIFY(EstaCompleta());
    // The article has changed and no invoice has, so nothing about invoices may have been asked.
    QCOMPARE(m_ribera->Peticiones().filter("FACTURAS"), QStringList());

    // One that does not answer is waited for once, and not for each cell.
    static int dejadas;
    dejadas = 0;
    m_ribera->Detiene();
    // Refuses waits of 200 ms or more and counts them; shorter ones are let through uncounted. A
    // wait of 50 ms returns true, and one of 200 ms returns false and adds one.
    SetFuncionEspera([](const QString&, int ms) {
        dejadas += ms >= 200;
        return ms < 200;
    });
    // Sent by hand, as if invoices had changed, because the halted server cannot report it.
    emit GetGestorProcesadores()->fichasCambiadas({"FACTURAS"});
    QTest::qWait(2000);
    // The usual waiting and the server are restored before the checks, which may leave the test.
    SetFuncionEspera(nullptr);
    m_ribera->Sigue();
    QCOMPARE(dejadas, 1);
    QVERIFY(EstaCompleta()); // what was there stays until then
    m_rejilla->Refrescar();
    QTRY_VERIFY(EstaCompleta());
}

void tst_rejilla::losGuionesVenColumnasYCeldas()
{
    Abre("ARTICULOS", "ARTICULOS", "FAMILIA");
    QCOMPARE(m_rejilla->columnCount(), 8);
    QCOMPARE(m_rejilla->dataType(0), int(ZCPVControlRejilla::TypeImage));
    QCOMPARE(m_rejilla->dataType(1), int(ZCPVControlRejilla::TypeString));
    QCOMPARE(m_rejilla->dataType(4), int(ZCPVControlRejilla::TypeNumber));
    // The columns are numbered 0 to 7, so 8 is one past the end and has no type.
    QCOMPARE(m_rejilla->dataType(8), int(ZCPVControlRejilla::TypeNone));
    // Read for good, without waiting for the painting.
    const int ultima = m_rejilla->listSize() - 1;
    // The last row may never have been painted, so the name has to be fetched within the call. Its
    // code, from the same row, leads to the record it is compared with.
    QCOMPARE(m_rejilla->data(ultima, 2), m_otro->LeeUna("ARTICULOS", "ID", m_rejilla->data(ultima, 1)).Texto("NAME"));
    // A row beyond the list gives an empty text and no message, or cleanup() would fail.
    QCOMPARE(m_rejilla->data(ultima + 1, 1), QString());
    ZCImagen foto;
    m_rejilla->dataImage(ultima, 0, &foto);
    QVERIFY(!foto.GetImage().isNull());
    QTRY_VERIFY(EstaCompleta());
    QTRY_COMPARE(m_tabla->model()->index(0, 0).data().type(), QVariant::Image);
    Foto(m_ventana.get(), "articulos");
    m_rejilla->setColumnVisible(2, false);
    // There is no column 9, and hiding it must change nothing: of the 8 columns only number 2 is
    // gone, which leaves 7.
    m_rejilla->setColumnVisible(9, false);
    QCOMPARE(m_rejilla->visibleColumnCount(), 7);
    m_rejilla->resetColumnVisibility(2); // nothing shows it again
    QVERIFY(m_rejilla->isColumnHidden(2));
}

QTEST_MAIN(tst_rejilla)
#include "tst_rejilla.moc"
