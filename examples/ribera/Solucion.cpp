/*
 * Builds the two boxes of the sample solution, lists what validation finds in them and turns a box
 * into bytes. CreaSolucion makes and names both boxes, then lets one function after another fill
 * them, each within a folder of its own. The data box must be complete before the application box
 * inherits it, and the passes over finished forms come last. The boxes are made by the box store,
 * and a Solucion only points to them.
 */
#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCStringsMapIdiomas.h"

#include <QDataStream>
#include <QScopedValueRollback>

// A template, so that either kind of box keeps its own type for the setters and comes back as the
// common base. Identifier and alias are read as Latin-1, names and comments as UTF-8 for their
// accents.
template<class Caja>
static ZCMapCaja* Bautiza(Caja* caja, const char* id, const char* nombre, const char* alias, const char* comentario)
{
    caja->SetIdentificador(QString::fromLatin1(id));
    caja->SetNombre(QString::fromUtf8(nombre));
    caja->SetAlias(QString::fromLatin1(alias));
    caja->SetVersion(QStringLiteral("1.0"));
    caja->SetComentarios(QString::fromUtf8(comentario));
    // Whatever languages a new box starts with are dropped, which leaves Spanish first and English
    // second.
    caja->ClearIdiomas();
    caja->AddIdioma(QLocale(QLocale::Spanish, QLocale::Spain));
    caja->AddIdioma(QLocale(QLocale::English, QLocale::UnitedStates));
    return caja;
}

/// The objects that `crea` makes are filed in a folder of their own.
static void Area(ZCMapCaja* caja, const char* titulo, void (*crea)(ZCMapCaja*))
{
    ZCProyectoCarpeta* carpeta = caja->GetProyecto().NewCarpeta();
    carpeta->SetTitulo(QString::fromUtf8(titulo));
    // New objects go to the folder that is current while `crea` runs. It is reset afterwards, so
    // that what is made outside an Area, as by AplicacionScripts, does not land in the last
    // folder.
    caja->SetCarpetaActual(carpeta);
    crea(caja);
    caja->SetCarpetaActual(nullptr);
}

Solucion CreaSolucion()
{
    // Some identifiers are made from names.
    const QScopedValueRollback<QLocale> idioma(ZCStringsMapIdiomas::m_localeCurrent,
                                               QLocale(QLocale::Spanish, QLocale::Spain));
    // The const holds for the two pointers and not for the boxes, which are filled below.
    const Solucion solucion{Bautiza(GetEstibador()->NewCajaDatos(), "ribera.zcd", "La Ribera: datos", "RIBERA_DATOS",
                                    "Clientes, artículos, facturas y almacén de un mayorista de café y té."),
                            Bautiza(GetEstibador()->NewCajaAplicacion(), "ribera.zca", "La Ribera: gestión", "RIBERA",
                                    "Las ventanas, los informes y los procesos con los que se trabaja cada día.")};

    Area(solucion.datos, "Común", DatosComunes);
    Area(solucion.datos, "Clientes", DatosClientes);
    Area(solucion.datos, "Artículos", DatosArticulos);
    Area(solucion.datos, "Facturas", DatosFacturas);
    Area(solucion.datos, "Almacén", DatosAlmacen);
    Area(solucion.datos, "Pedidos", DatosPedidos);
    // The views walk from a record to those that point to it.
    GetEstibador()->ReinitHistoricos();

    // Must precede the areas of the application: their forms and lists look up tables starting
    // from this box, and the tables are in the other one.
    solucion.aplicacion->AddCajaHeredada(solucion.datos);
    Area(solucion.aplicacion, "Trabajo del día", AplicacionProcesos);
    Area(solucion.aplicacion, "El exterior", AplicacionExterior);
    Area(solucion.aplicacion, "Común", AplicacionComun);
    Area(solucion.aplicacion, "Clientes", AplicacionClientes);
    Area(solucion.aplicacion, "Artículos", AplicacionArticulos);
    Area(solucion.aplicacion, "Impresos", AplicacionImpresos);
    Area(solucion.aplicacion, "Facturas", AplicacionFacturas);
    Area(solucion.aplicacion, "Ventas", AplicacionVentas);
    Area(solucion.aplicacion, "Almacén", AplicacionAlmacen);
    Area(solucion.aplicacion, "Pedidos", AplicacionPedidos);
    Area(solucion.aplicacion, "Informes", AplicacionInformes);
    Area(solucion.aplicacion, "Modelo de datos", AplicacionModelo);
    Area(solucion.aplicacion, "Ventana principal", AplicacionMarco);
    Area(solucion.aplicacion, "Textos", AplicacionTextos);
    // Needs all forms and lists to exist, since it goes through the finished controls and looks
    // for the list that suits each link.
    ListasDeEnlaces(solucion.aplicacion);
    AplicacionScripts(solucion.aplicacion);
    return solucion;
}

// Goes down the tree of errors and lengthens the path at each level. From "Tabla", object A and
// its part B, the errors of B begin with "Tabla/A/B".
static void Anota(const ZCMapErrorInfo& info, const QString& donde, QStringList& errores)
{
    const QString aqui = donde + QLatin1Char('/') + info.GetIdentificador().GetTexto();
    for (const auto& error : info.GetErroresPropiedades()) {
        QString propiedad;
        // A negative number belongs to no property; the name then stays empty and only path and
        // text are told.
        if (error.first >= 0)
            ZCMapObjeto::GetNombrePropiedad(info.GetTipo(), error.first, propiedad);
        errores.append(QStringLiteral("%1 %2: %3").arg(aqui, propiedad, error.second));
    }
    for (const ZCMapErrorInfo* sub : info.GetSubObjetos())
        Anota(*sub, aqui, errores);
}

QStringList ErroresSolucion(const Solucion& solucion)
{
    QStringList errores;
    for (const ZCMapCaja* caja : {solucion.datos, solucion.aplicacion}) {
        QList<ZCMapErrorInfo*> hallados;
        caja->GetObjetosConErrores(hallados);
        for (const ZCMapErrorInfo* info : qAsConst(hallados)) {
            QString tipo;
            ZCMapObjeto::GetMapInfoNombreSingular(info->GetTipo(), tipo);
            Anota(*info, tipo, errores);
        }
        // The infos found are deleted here, after Anota has copied their texts into the lines.
        qDeleteAll(hallados);
    }
    return errores;
}

QByteArray DatosDeCaja(const ZCMapCaja* caja)
{
    // The stream writes straight into this array, so it is complete as soon as SaveBinary returns.
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    caja->SaveBinary(s);
    return datos;
}
