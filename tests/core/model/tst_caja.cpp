/*
 * Checks the box, the container of objects, project folders, fonts, languages, inherited boxes and
 * a bank of files, in its data and application kinds. One rule runs through the tests: a change
 * needs the lock, throws a const char* without it, and otherwise sets the modified flag. That is
 * why the local Caja takes the lock as soon as it is made. Whole boxes are compared by their saved
 * bytes, and lists through their identifiers in order, so the tests fix the order of traversal
 * too.
 */
#include "CajasDePrueba.h"

#include "core/kinds/Campo.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/protocol/ZCSitio.h"
#include "core/values/ZCEnumList.h"

#include <QRandomGenerator>
#include <QtTest>

using NoBloqueada = const char*;

namespace {

// An application box that can be changed at once, with an identifier that tests can write into
// their expected texts. The using line brings back the assignment from the base class, which the
// implicit one of this struct would hide; the assignments from a plain ZCMapCajaAplicacion need
// it.
struct Caja : ZCMapCajaAplicacion
{
    using ZCMapCajaAplicacion::operator=;
    explicit Caja(const QString& id = "ab12.zca")
    {
        SetIdentificador(id);
        SetBloqueada(true);
    }
};

// Gives full identifiers such as "a.zca@CONSTANTE", which show the box as well as the object, in
// the order of the list.
QStringList Ids(const QList<const ZCMapObjeto*>& objetos)
{
    QStringList ids;
    for (const ZCMapObjeto* objeto : objetos)
        ids.append(objeto->GetFullID().GetTexto());
    return ids;
}

QStringList Ids(const QList<const ZCMapCaja*>& cajas)
{
    QStringList ids;
    for (const ZCMapCaja* caja : cajas)
        ids.append(caja->GetIdentificador());
    return ids;
}

/// a inherits b and c, both inherit d; with `circulo` d inherits a.
struct Diamante
{
    // The boxes are members and fully made before this body runs, so their addresses can be handed
    // round here. They live as long as the fixture does.
    explicit Diamante(bool circulo = false)
    {
        a.AddCajaHeredada(&b);
        a.AddCajaHeredada(&c);
        b.AddCajaHeredada(&d);
        c.AddCajaHeredada(&d);
        if (circulo)
            d.AddCajaHeredada(&a);
    }
    Caja a{"a.zca"}, b{"b.zca"}, c{"c.zca"}, d{"d.zcd"};
};

} // namespace

class TestCaja : public QObject
{
    Q_OBJECT
private slots:
    void identificador()
    {
        const ZCMapCajaDatos datos;
        const ZCMapCajaAplicacion aplicacion;
        // Identifiers are made of digits and lower-case letters with the extension of the kind,
        // and the bank carries the same text as its name.
        QVERIFY(QRegularExpression("^[0-9a-z]+\\.zcd$").match(datos.GetIdentificador()).hasMatch());
        QVERIFY(aplicacion.GetIdentificador().endsWith(".zca"));
        QCOMPARE(datos.GetBank().GetNombre(), datos.GetIdentificador());
        // Seconds since 2006 in base 36, then a part that begins anew with each second.
        const qint64 segundos = QDateTime(QDate(2006, 1, 1), QTime(0, 0)).secsTo(QDateTime::currentDateTime());
        // The seconds now take six digits in base 36. The first four change only every 36 * 36 =
        // 1296 seconds, so a tick of the clock between making the box and this line hardly
        // matters.
        QVERIFY(datos.GetIdentificador().startsWith(QString::number(segundos, 36).left(4)));
        // Only the exact lower-case extension stands for a data box; another case, an empty text
        // and .zca all give an application.
        for (const char* id : {"x.zcD", "", "x.zca"})
            QCOMPARE(ZCMapCaja::GetTipoCajaFromID(id), ZCMapCaja::cajaAplicacion);
        QCOMPARE(ZCMapCaja::GetTipoCajaFromID("x.zcd"), ZCMapCaja::cajaDatos);
    }

    void textosDeTipo()
    {
        QString s;
        ZCMapCaja::GetFileExtCajaTipo(ZCMapCaja::cajaDatos, s);
        QCOMPARE(s, QString("zcd"));
        ZCMapCaja::GetNombreCajaTipos(ZCMapCaja::cajaAplicacion, s);
        QCOMPARE(s, QString("Aplicaciones"));
        // The last argument chooses the size of the picture: 2 gives the ending "_g", and the next
        // test gets "_m" with 1.
        ZCMapCaja::GetNameMimeSourceCajaTipo(ZCMapCaja::cajaAplicacion, s, 2);
        QCOMPARE(s, QString(":/Resources/mc_app_g.png"));
        // A kind without an entry must empty the text, not leave the result of the call before in
        // it.
        ZCMapCaja::GetFileExtCajaTipo(ZCMapCaja::ECajaTipo(2), s);
        QCOMPARE(s, QString());
    }

    // A name in quien gives "_user", in one row with bloqueada false and in another with true.
    // Without a name, bloqueada decides between "_on" and "_off". The rows run for a complete box
    // and for a bare header, which have to agree.
    void iconoConCerrojo_data()
    {
        QTest::addColumn<bool>("completa");
        QTest::addColumn<bool>("bloqueada");
        QTest::addColumn<QString>("quien");
        QTest::addColumn<QString>("estado");
        QTest::newRow("free") << true << false << ""
                              << "_off";
        QTest::newRow("mine") << true << true << ""
                              << "_on";
        QTest::newRow("another's") << true << false << "ana"
                                   << "_user";
        QTest::newRow("header, free") << false << false << ""
                                      << "_off";
        QTest::newRow("header, mine") << false << true << ""
                                      << "_on";
        QTest::newRow("header, another's") << false << true << "ana"
                                           << "_user";
    }
    void iconoConCerrojo()
    {
        QFETCH(bool, completa);
        QFETCH(bool, bloqueada);
        QFETCH(QString, quien);
        QFETCH(QString, estado);
        // The base class alone plays the header of a box whose content has not been loaded.
        const std::unique_ptr<ZCMapCaja> caja(completa ? new ZCMapCajaDatos : new ZCMapCaja);
        ZCSitio sitio;
        caja->SetSitio(&sitio);
        caja->SetBloqueada(bloqueada);
        caja->SetQuienBloquea(quien);
        QString s;
        caja->GetNameMimeSourceCajaTipoConLocks(s, 1);
        // With the default style of the site the icon shows nothing of the lock, whatever the row
        // says.
        QCOMPARE(s, QString(":/Resources/mc_db_m.png"));
        // The box keeps a pointer to the site, so this change takes effect without another
        // SetSitio.
        sitio.estilo = 0;
        caja->GetNameMimeSourceCajaTipoConLocks(s, 1);
        QCOMPARE(s, ":/Resources/mc_db" + estado + "_m.png");
    }

    void senda()
    {
        Caja caja;
        ZCSitio sitio;
        sitio.nombre = "Tienda";
        QString ruta = "antes";
        // Without a site there is no folder to put the box in, so the call fails.
        QVERIFY(!caja.GetPathLocal(ruta));
        caja.SetSitio(&sitio);
        QVERIFY(caja.GetPathLocal(ruta));
        QCOMPARE(ruta, QDir::homePath() + "/Zintra/cajas/Tienda/ab12.zca");
        // The identifier and the name of the site both become parts of the path, so either of them
        // is refused when it would climb out of its folder.
        caja.SetIdentificador("../x");
        QVERIFY(!caja.GetPathLocal(ruta));
        caja.SetIdentificador("x");
        sitio.nombre = "..";
        QVERIFY(!caja.GetPathLocal(ruta));
        sitio.nombre = "Tienda";
        // The name of the site is in order again; style 0 has no local path.
        sitio.estilo = 0;
        QVERIFY(!caja.GetPathLocal(ruta));
    }

    void sinCerrojoNadaCambia()
    {
        Caja caja;
        // A fixed seed fills the box with the same content in each run, so a failure can be
        // repeated.
        QRandomGenerator azar(1);
        Llena(caja, azar);
        ZCMapObjeto* variable = caja.GetObjeto(moConstante, ZCIdentificadorPrimario("CONSTANTE"));
        caja.SetUnModified();
        const QByteArray antes = SinRellenos(Guarda(caja), caja);
        // The lock goes only after the content and the snapshot are in place, because filling the
        // box needs it.
        caja.CancelBloqueoEdicion();
        ZCMapCajaAplicacion otra;
        // Each of these has to throw before it changes anything; the comparison of bytes at the
        // end would show a change made too early. The list covers the box, its objects and
        // assignment from another box.
        QVERIFY_EXCEPTION_THROWN(caja.SetNombre("x"), NoBloqueada);
        QVERIFY_EXCEPTION_THROWN(caja.SetPassword("x"), NoBloqueada);
        QVERIFY_EXCEPTION_THROWN(caja.SetMainIco(32, ZCImagen()), NoBloqueada);
        QVERIFY_EXCEPTION_THROWN(caja.GenerarID(), NoBloqueada);
        QVERIFY_EXCEPTION_THROWN(caja.addDefineFont("x", QFont()), NoBloqueada);
        QVERIFY_EXCEPTION_THROWN(caja.AddIdioma(QLocale::c()), NoBloqueada);
        QVERIFY_EXCEPTION_THROWN(caja.AddCajaHeredada(&otra), NoBloqueada);
        QVERIFY_EXCEPTION_THROWN(caja.NewCarpetaProyecto(), NoBloqueada);
        QVERIFY_EXCEPTION_THROWN(caja.NewObjeto(moConstante), NoBloqueada);
        QVERIFY_EXCEPTION_THROWN(caja.DeleteObjeto(variable), NoBloqueada);
        QVERIFY_EXCEPTION_THROWN(variable->SetComentarios("otro"), NoBloqueada);
        QVERIFY_EXCEPTION_THROWN(caja = otra, NoBloqueada);
        // A call that has nothing to change does not need the lock: the same name, a language
        // already there, an empty reference.
        caja.SetNombre(caja.GetNombre());
        QVERIFY(!caja.AddIdioma(caja.GetIdiomas().first()));
        QVERIFY(!caja.OnChangeIDCampo(ZCIdentificadorRef(), ZCIdentificadorPrimario("X")));
        QVERIFY(!caja.IsModified());
        QCOMPARE(SinRellenos(Guarda(caja), caja), antes);
    }

    void copia()
    {
        Caja caja;
        QRandomGenerator azar(2);
        Llena(caja, azar);
        caja.SetUnModified();
        const QByteArray original = SinRellenos(Guarda(caja), caja);
        const ZCMapCajaAplicacion copia(caja);
        ZCMapCajaAplicacion asignada;
        asignada.SetBloqueada(true);
        // Gives the target some content of its own, so the assignment is tested on a box that is
        // not empty.
        asignada.NewObjeto(moConstante);
        asignada = caja;
        // Reading from the source must neither mark it as modified nor alter its bytes.
        QVERIFY(!caja.IsModified());
        QCOMPARE(SinRellenos(Guarda(caja), caja), original);
        for (const ZCMapCaja* otra :
             {static_cast<const ZCMapCaja*>(&copia), static_cast<const ZCMapCaja*>(&asignada)}) {
            // The lock is not copied. The assigned box even loses the one it held before.
            QVERIFY(!otra->EstaBloqueada());
            QVERIFY(otra->EsCompleta());
            QCOMPARE(otra->GetTiposSubcajas(), caja.GetTiposSubcajas());
            QCOMPARE(otra->GetIdentificador(), caja.GetIdentificador());
            // The bank of a copy must point to the copy. If it still pointed to the source,
            // changes to the files would ask the wrong box for its lock.
            QCOMPARE(otra->GetBank().GetCaja(), otra);
        }
    }

    void tiposValidos()
    {
        const ZCMapCajaDatos datos;
        const ZCMapCajaAplicacion aplicacion;
        // Tables belong to data boxes only, forms to application boxes only, and constants fit in
        // both.
        QVERIFY(datos.EsTipoValidoParaContenerlo(moTabla) && !aplicacion.EsTipoValidoParaContenerlo(moTabla));
        QVERIFY(!datos.EsTipoValidoParaContenerlo(moFormulario) && aplicacion.EsTipoValidoParaContenerlo(moFormulario));
        QVERIFY(datos.EsTipoValidoParaContenerlo(moConstante) && aplicacion.EsTipoValidoParaContenerlo(moConstante));
        // A field lives inside a table, not directly in a box. The plain numbers cast to the enum
        // have to be refused too, so the kind needs a check before it is used.
        for (int kind : {-1, int(moCampo), 83, 65535})
            QVERIFY(!datos.EsTipoValidoParaContenerlo(EMITipoMapObjeto(kind)));
    }

    void recientes()
    {
        Caja caja;
        QList<const ZCMapObjeto*> objetos;
        for (int i = 0; i < 30; ++i)
            objetos.append(caja.NewObjeto(moConstante));
        // The list keeps the 25 latest objects, newest first: after 30 calls it runs from number
        // 29 down to number 5.
        for (const ZCMapObjeto* objeto : qAsConst(objetos))
            caja.SetLastObjetoModificado(objeto);
        // Naming the newest object again must not add it twice. A second entry would push number 5
        // out and make number 6 the last.
        caja.SetLastObjetoModificado(objetos.last());
        QCOMPARE(caja.GetUltimosObjetosModificados().count(), 25);
        QCOMPARE(caja.GetUltimosObjetosModificados().first(), objetos.last());
        QCOMPARE(caja.GetUltimosObjetosModificados().last(), objetos.at(5));

        // A null pointer is accepted as an entry, and like an object it appears only once when it
        // is given twice in a row.
        caja.SetLastObjetoModificado(nullptr);
        caja.SetLastObjetoModificado(nullptr);
        QCOMPARE(caja.GetUltimosObjetosModificados().mid(0, 2), QList<const ZCMapObjeto*>({nullptr, objetos.at(29)}));
        // A deleted object has to leave the list as well, or a dangling pointer would stay in it.
        caja.DeleteObjeto(const_cast<ZCMapObjeto*>(objetos.at(29)));
        QVERIFY(!caja.GetUltimosObjetosModificados().contains(objetos.at(29)));
    }

    void carpetas()
    {
        Caja caja;
        ZCProyectoCarpeta& raiz = caja.GetProyecto();
        // Made before any folder is chosen, so it is filed in the root.
        ZCMapObjeto* suelta = caja.NewObjeto(moConstante);
        ZCProyectoCarpeta* carpeta = caja.NewCarpetaProyecto();
        caja.SetCarpetaActual(carpeta);
        ZCMapObjeto* archivada = caja.NewObjeto(moConstante);
        QCOMPARE(raiz.GetCarpetaDelItem(moConstante, archivada->GetIdentificador()), carpeta);
        // A subfolder goes into the current folder, whereas the new folder made below comes
        // directly under the root.
        QCOMPARE(caja.NewSubCarpetaProyecto()->GetPadre(), carpeta);
        caja.SetCarpetaActual(carpeta, true);
        QCOMPARE(caja.NewCarpetaProyecto()->GetPadre(), &raiz);
        QList<ZCMapObjeto*> objetos;
        // Goes down into the folders: the first object lies in the root, the second in the folder
        // beneath it.
        caja.GetAllObjetosCarpetaProyecto(&raiz, objetos);
        QCOMPARE(objetos, QList<ZCMapObjeto*>({suelta, archivada}));
        // Null means that each object already had its place and no folder had to be added.
        QVERIFY(!caja.AseguraAllObjetosEnProyecto());

        // Folders refer to objects by kind and identifier, so a rename has to be carried over to
        // the entry or the object would drop out of its folder.
        QVERIFY(archivada->SetIdentificador(ZCIdentificadorPrimario("OTRA"), false));
        QVERIFY(carpeta->GetItem(moConstante, ZCIdentificadorPrimario("OTRA")));

        // A deleted folder is not the current one any more, and its objects are filed again.
        raiz.DeleteCarpeta(carpeta);
        QCOMPARE(caja.GetCarpetaActual(), &raiz);
        // An entry for an object that does not exist, which the next call has to clear away.
        raiz.NewItem(moConstante, ZCIdentificadorPrimario("NADIE"));
        // Only the object from the deleted folder is without a place, so the new folder holds one
        // entry; the constant in the root stays where it was.
        ZCProyectoCarpeta* anadidos = caja.AseguraAllObjetosEnProyecto();
        QVERIFY(anadidos);
        QCOMPARE(anadidos->GetTitulo(), QString("Objetos añadidos"));
        QCOMPARE(anadidos->count(), 1);
        QVERIFY(anadidos->GetItem(moConstante, ZCIdentificadorPrimario("OTRA")));
        QVERIFY(!raiz.GetItem(moConstante, ZCIdentificadorPrimario("NADIE")));
        // Deleting an object also removes its entry from the folder.
        caja.DeleteObjeto(archivada);
        QCOMPARE(anadidos->count(), 0);
    }

    void herencia_data()
    {
        QTest::addColumn<bool>("circulo");
        QTest::newRow("diamond") << false;
        QTest::newRow("circle") << true;
    }
    void herencia()
    {
        QFETCH(bool, circulo);
        Diamante f(circulo);
        QList<const ZCMapCaja*> cajas;
        f.a.GetAllCajasHeredadas(cajas);
        // Goes into depth first: b, then d behind it, then c. The box d is reached twice but
        // listed once, and a is not in its own list, not even in the circle, where the search
        // still has to end.
        QCOMPARE(Ids(cajas), QStringList({"b.zca", "d.zcd", "c.zca"}));
        QVERIFY(f.a.HeredasDeLaCaja_Recursivo("d.zcd") && !f.a.HeredasDeLaCaja("d.zcd"));
        // Only in the circle does the way through d lead back to a itself.
        QCOMPARE(f.a.HeredasDeLaCaja_Recursivo("a.zca"), circulo);
        QVERIFY(!f.a.HeredasDeLaCaja_Recursivo("otra"));
        // The box d is named "d.zcd" but is an application box by its class, and it is the class
        // that counts.
        QVERIFY(!f.a.HayHerenciaDeDatos());

        // All four boxes use the same names on purpose. The collected maps put the identifier of
        // the box in front of each key, so four entries remain instead of one overwriting the
        // others.
        for (Caja* caja : {&f.a, &f.b, &f.c, &f.d}) {
            caja->GetPaletas().paletas.insert("Fría", QPalette());
            caja->addDefineFont("Título", QFont());
            caja->NewObjeto(moConstante);
        }
        ZCGestorPaletas paletas;
        QMap<QString, QFont> fuentes;
        f.a.CargaGestorAllPaletasUid(paletas);
        f.a.CargaAllDefinesFontUid(fuentes);
        const QStringList claves{"a.zca:Fría", "b.zca:Fría", "c.zca:Fría", "d.zcd:Fría"};
        QCOMPARE(QStringList(paletas.paletas.keys()), claves);
        QCOMPARE(fuentes.count(), 4);

        QList<const ZCMapObjeto*> objetos;
        f.a.GetAllObjetos(moConstante, objetos);
        // The own objects come first, then those of the inherited boxes in the same depth-first
        // order as above.
        QCOMPARE(Ids(objetos),
                 QStringList({"a.zca@CONSTANTE", "b.zca@CONSTANTE", "d.zcd@CONSTANTE", "c.zca@CONSTANTE"}));

        // A box that is not loaded hides what is behind it.
        f.a.SetCajasHeredadas({nullptr, &f.c});
        // The identifiers are kept apart from the pointers, so b still counts as inherited
        // although its box is not there.
        QVERIFY(f.a.HeredasDeLaCaja("b.zca"));
        objetos.clear();
        f.a.GetAllObjetos(moConstante, objetos);
        // With b gone, d is reached through c and therefore comes after it.
        QCOMPARE(Ids(objetos), QStringList({"a.zca@CONSTANTE", "c.zca@CONSTANTE", "d.zcd@CONSTANTE"}));
    }

    void datosDeLaHerencia()
    {
        Diamante f;
        f.b.SetNombre("Base");
        f.b.SetVersion("2");
        // Fetches the names and versions from the inherited boxes into a. The box c has neither,
        // so its places stay as empty texts and the lists keep matching positions.
        f.a.RefreshNombreAndVersionCajasHeredadas();
        QCOMPARE(f.a.GetNombresCajasHeredadas(), QStringList({"Base", ""}));
        QCOMPARE(f.a.GetVersionesCajasHeredadas(), QStringList({"2", ""}));
        // A box cannot be inherited twice directly.
        QVERIFY(!f.a.AddCajaHeredada(&f.b));
        QVERIFY(f.a.RemoveCajaHeredada(0));
        // After the removal c has moved up to index 0, so index 1 is out of range and refused.
        QVERIFY(!f.a.RemoveCajaHeredada(1));
        QCOMPARE(f.a.GetIDCajasHeredadas(), QStringList("c.zca"));
        QCOMPARE(f.a.GetCajasHeredadas(), QList<ZCMapCaja*>({&f.c}));
        ZCMapCajaDatos datos;
        f.d.AddCajaHeredada(&datos);
        // The data box is found three steps away, through c and d. It does not count for itself,
        // as it inherits nothing.
        QVERIFY(f.a.HayHerenciaDeDatos() && !datos.HayHerenciaDeDatos());
    }

    void fuentesEIdiomas()
    {
        Caja caja;
        QVERIFY(caja.addDefineFont("T", QFont("Sans", 18)));
        // The first definition of a name wins: the second is refused and the size stays 18. An
        // empty name is refused as well, and the lookup minds the case.
        QVERIFY(!caja.addDefineFont("T", QFont("Sans", 8)));
        QVERIFY(!caja.addDefineFont("", QFont()));
        QCOMPARE(caja.findDefineFont("T")->pointSize(), 18);
        QVERIFY(!caja.findDefineFont("t"));
        caja.AddIdiomasDefault();
        // The second call must find the language already there and add nothing.
        caja.AddIdiomasDefault();
        QCOMPARE(caja.GetIdiomas(), QList<QLocale>{QLocale()});
    }

    void consultas()
    {
        Caja caja;
        ZCIdentificadorRef tabla;
        // Names a table in a box that is not loaded, so it can be referred to but not found.
        tabla.Componer("datos.zcd", ZCIdentificadorPrimario("CLIENTES"));
        auto* cesta = static_cast<ZCMapObjDeTabla*>(caja.NewObjeto(moCesta));
        auto* formulario = static_cast<ZCMapObjDeTabla*>(caja.NewObjeto(moFormulario));
        caja.NewObjeto(moLupa);
        caja.NewObjeto(moConstante);
        formulario->SetIdTabla(tabla);
        formulario->SetEstilos(eoPuntoDeInsercion);

        QList<const ZCMapObjeto*> objetos;
        caja.GetAllObjetosDisparables(objetos);
        // The results follow the kind of object, not the order of creation: the basket was made
        // first and comes last. The constant does not belong in this list.
        QCOMPARE(Ids(objetos), QStringList({"ab12.zca@FORMULARIO", "ab12.zca@LUPA", "ab12.zca@CESTA"}));
        objetos.clear();
        caja.GetAllObjetosManejadorCreable(objetos);
        QCOMPARE(Ids(objetos), QStringList({"ab12.zca@FORMULARIO", "ab12.zca@LUPA"}));
        objetos = {cesta};
        caja.GetAllObjetosAparcables(objetos);
        QCOMPARE(objetos, QList<const ZCMapObjeto*>({cesta, formulario}));
        caja.GetAllObjetosPuntoInsercion(moFormulario, tabla, objetos);
        QCOMPARE(objetos, QList<const ZCMapObjeto*>({formulario, formulario}));

        ZCEnumList items;
        caja.GetAllObjetosIdTotal(moFormulario, tabla, items, true);
        // With true as the last argument the list opens with an empty choice, so one form gives
        // two entries.
        QCOMPARE(items.valores.count(), 2);
        QVERIFY(items.valores.at(0).value<ZCIdentificadorRef>().IsEmpty());
        QCOMPARE(items.valores.at(1).value<ZCIdentificadorTotal>().GetTipo(), moFormulario);
        QCOMPARE(items.textos.at(1), QString("FORMULARIO@"));
        QList<ZCMapErrorInfo*> errores;
        QVERIFY(caja.GetObjetosConErrores(errores)); // the basket and the form name a table that is not there
        QStringList conErrores;
        for (const ZCMapErrorInfo* error : qAsConst(errores))
            conErrores.append(error->GetIdentificador().GetTexto());
        // The errors are allocated for the caller, who has to delete them.
        qDeleteAll(errores);
        QVERIFY(conErrores.contains("FORMULARIO") && !conErrores.contains("CONSTANTE"));

        // A rename changes the order of the lists, of modified objects too.
        const quint64 version = ZCMapCaja::GetVersionObjetos();
        // The check for IsModified makes sure that this is the case of an object changed earlier.
        // The version must move even though the modified flag has nothing left to change.
        QVERIFY(formulario->IsModified() && formulario->SetIdentificadorOnly(ZCIdentificadorPrimario("A"), false));
        QVERIFY(ZCMapCaja::GetVersionObjetos() != version);
    }

    void limpiarHistoricos()
    {
        ZCMapCajaDatos caja;
        caja.SetBloqueada(true);
        // With no tables there is nothing to clean, and the call must simply return.
        caja.LimpiarHistoricos();
        ZCMapObjeto* tabla = caja.NewObjeto(moTabla);
        tabla->NewObjeto(moHistorico);
        ZCMapObjeto* campo = tabla->NewObjeto(moCampo);
        // A field made automatically and marked cpMaestroExtension has to go together with the
        // history, while the ordinary field next to it stays.
        tabla->NewObjetoAuto(moCampo)->SetDataPropiedadOnly(0, static_cast<signed char>(cpMaestroExtension));
        caja.LimpiarHistoricos();
        QCOMPARE(tabla->GetNumeroObjetos(moHistorico), 0);
        QCOMPARE(*tabla->GetSublista(moCampo), QList<ZCMapObjeto*>{campo});
        // False says that the cleaning left nothing in the tables to repair.
        QVERIFY(!caja.ArreglaInfoTablas(true));
    }

    void password()
    {
        Caja caja;
        QVERIFY(!caja.TienePassword() && caja.IsPassword("") && !caja.EsAutoProtegida());
        // The second text consists only of characters that are dropped before hashing, so it gives
        // the same result as the empty one.
        QCOMPARE(ZCMapCaja::EncriptaPassword("").toHex(), ZCMapCaja::EncriptaPassword("~^*[];{}=+").toHex());
        // This is the well-known SHA-1 digest of "abc", so stored passwords depend on the
        // algorithm staying as it is.
        QCOMPARE(ZCMapCaja::EncriptaPassword("abc").toHex(), QByteArray("a9d6c8324dd7c13bf798e82164c14c0bfe27f39f"));
        // Clears the flag first, to show that automatic protection sets a password without marking
        // the box as modified. SetPassword further down does mark it.
        caja.SetUnModified();
        caja.AutoProteger();
        QVERIFY(caja.TienePassword() && caja.EsAutoProtegida() && caja.IsPassword("%wuk!64q") && !caja.IsModified());
        caja.QuitarAutoProteger();
        QVERIFY(!caja.TienePassword());
        caja.SetPassword("secreta");
        // The case of the letters counts. A password just set also passes as the one entered,
        // until SetIntroPassword gives another.
        QVERIFY(caja.IsModified() && caja.IsPassword("secreta") && !caja.IsPassword("Secreta") &&
                caja.IsOKIntroPassword());
        // GetPassword returns the encrypted form, which has to be compared as it is and not
        // encrypted again.
        QVERIFY(caja.ComparaPasswordEncriptada(caja.GetPassword()));
        caja.SetIntroPassword("otra");
        QVERIFY(!caja.IsOKIntroPassword());
        // An empty password means none at all, not the digest of an empty text.
        caja.SetPassword("");
        QVERIFY(!caja.TienePassword());
    }

    void macros()
    {
        const Caja caja;
        QString senda = "(CurrentProject)/lib/util.js";
        // The path is changed in place and the result says whether anything was replaced, so the
        // second call, which finds no macro any more, gives false.
        QVERIFY(caja.ResolverMacrosJavaScript_Path(senda));
        QCOMPARE(senda, QString("ab12.zca/lib/util.js"));
        QVERIFY(!caja.ResolverMacrosJavaScript_Path(senda));
        QVERIFY(caja.PonerMacrosJavaScript_Path(senda));
        QCOMPARE(senda, QString("(CurrentProject)/lib/util.js"));
        // The macro is recognised only in its exact spelling, and without the identifier of the
        // box in the path there is nothing to turn back either.
        senda = "(currentproject)/a.js";
        QVERIFY(!caja.ResolverMacrosJavaScript_Path(senda) && !caja.PonerMacrosJavaScript_Path(senda));

        // In script text the macro counts only straight after a double quote and with a slash
        // behind it. Of the four places here the first and the last are replaced; the one in
        // single quotes and the one without a slash stay.
        QCOMPARE(caja.ResolverMacrosJavaScript_Text(
                     "a \"(CurrentProject)/x\" '(CurrentProject)/x' \"(CurrentProject)\" \"(CurrentProject)/y\""),
                 QByteArray("a \"ab12.zca/x\" '(CurrentProject)/x' \"(CurrentProject)\" \"ab12.zca/y\""));
        // When nothing was replaced the result is empty, not the old text, so a caller must not
        // store it without looking.
        QVERIFY(caja.ResolverMacrosJavaScript_Text("'(CurrentProject)/x'").isEmpty());
        ZCFormula formula;
        // Here the macro is given to the constructor of the formula. The next test sets it with
        // SetFormulaJavaScript, and only there is it replaced.
        QVERIFY(!caja.ResolverMacrosJavaScript_Formula(ZCFormula("\"(CurrentProject)/x\""), formula));
    }

    void macrosDeTodaLaCaja()
    {
        Caja caja;
        const QString conMacro = "f(\"(CurrentProject)/x\")", resuelto = "f(\"ab12.zca/x\")";
        ZCFormula formula;
        formula.SetFormulaJavaScript(conMacro);
        ZCMapObjeto* proceso = caja.NewObjeto(moProceso);
        // Property 4 of a process is handled as a path, where the macro stands at the beginning
        // without quotes. The event and the formula below hold script text.
        proceso->SetDataPropiedad(4, QString("(CurrentProject)/p.js"));
        ZCMapObjeto* evento = caja.NewObjeto(moFormulario)->NewObjeto(moEventoSlot);
        evento->SetDataPropiedad(1, conMacro);
        ZCMapObjeto* columna = caja.NewObjeto(moRejilla)->NewObjeto(moColumna);
        int deFormula = 0;
        // Looks for the formula by its type, so the test does not rely on its number. The loop
        // ends only because a column has such a property.
        while (columna->GetTipoDeDatoPropiedad(deFormula) != tdFormula)
            ++deFormula;
        columna->SetDataPropiedadOnly(deFormula, formula);
        auto* fichero = caja.GetBank().NewItemDir("lib")->NewItemFile("a.js");
        fichero->SetContenido(conMacro.toUtf8());
        ZCBankFile* intacto = caja.GetBank().NewItemFile("b.js");
        // With a null date, any writing to this file would show as a time stamp. It holds no macro
        // and so must be left untouched.
        intacto->SetFechaHora({});

        // One call has to reach the properties of objects, those of objects inside other objects,
        // and the files in subfolders of the bank.
        caja.ResolverMacrosJavaScript();
        QCOMPARE(proceso->Propiedad<QString>(4), QString("ab12.zca/p.js"));
        QCOMPARE(evento->Propiedad<QString>(1), resuelto);
        QCOMPARE(columna->Propiedad<ZCFormula>(deFormula).GetFormulaJavaScript(), resuelto);
        QCOMPARE(fichero->GetContenido(), resuelto.toUtf8());
        QVERIFY(intacto->GetFechaHora().isNull());
    }
};

// No window system is needed, although fonts and palettes are used as plain values.
QTEST_GUILESS_MAIN(TestCaja)
#include "tst_caja.moc"
