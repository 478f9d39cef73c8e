/*
 * Fills boxes with random but repeatable content and turns them into bytes and back. Llena sets
 * the data of the box itself, then builds objects with LlenaObjeto, which writes their properties
 * through LlenaPropiedades and goes down into their sub-objects. All random values come from the
 * generator of the caller, so the same seed gives the same values. Two saves can be compared once
 * SinRellenos has cut out what differs between them.
 */
#include "CajasDePrueba.h"

#include "core/model/ZCColor.h"
#include "core/model/ZCFont.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapObjDeTabla.h"

#include <QRandomGenerator>
#include <QtEndian>

// A stream that failed gives an empty array, so a caller sees the failure without asking for the
// status.
QByteArray Guarda(const ZCMapCaja& caja)
{
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    caja.SaveBinary(s);
    return s.status() == QDataStream::Ok ? datos : QByteArray();
}

bool Carga(ZCMapCaja& caja, const QByteArray& datos)
{
    QDataStream s(datos);
    return caja.LoadBinary(s);
}

// The digest lies between two fillers, each with its length in four bytes ahead of it. The digest
// is found by its own length, 20, and its text, so `caja` needs the password that was saved. The
// size 4 is given because the literal begins with zero bytes.
QByteArray SinRellenos(const QByteArray& guardada, const ZCMapCaja& caja)
{
    const auto longitud = [&](int posicion) { return qFromBigEndian<qint32>(guardada.constData() + posicion); };
    const QByteArray digest = QByteArray("\0\0\0\x14", 4) + caja.GetPassword().toLatin1();
    const int aqui = guardada.indexOf(digest);
    // The length of the front filler is found by trying, from 3 up, until the number ahead of it
    // agrees. With the digest at 100 and a filler of 5, the four bytes at 91 say 5, and the cut
    // starts there.
    int antes = 3;
    while (longitud(aqui - 4 - antes) != antes)
        ++antes;
    const int despues = aqui + digest.size();
    return guardada.left(aqui - 4 - antes) + digest + guardada.mid(despues + 4 + longitud(despues));
}

namespace {

QString Texto(QRandomGenerator& azar)
{
    // Values that strain a format: nothing at all, accents, signs with a meaning in paths and
    // scripts, and 300 letters, more than a length of one byte can count.
    static const QStringList textos{"", "Año", "a/b", "x = 1;", "ÑANDÚ", QString(300, 'z')};
    return textos.at(azar.bounded(textos.size()));
}

ZCIdentificadorPrimario UnId(QRandomGenerator& azar)
{
    return ZCIdentificadorPrimario("ID" + QByteArray::number(azar.bounded(1000)));
}

ZCFormula Formula(QRandomGenerator& azar)
{
    ZCFormula f;
    if (azar.bounded(2))
        f.SetFormulaJavaScript("return 1;");
    else
        f.SetFormula("#ID + " + QString::number(azar.bounded(9)));
    return f;
}

QImage Imagen(QRandomGenerator& azar)
{
    QImage imagen(1 + azar.bounded(4), 3, QImage::Format_ARGB32);
    imagen.fill(azar.generate());
    return imagen;
}

} // namespace

void LlenaPropiedades(ZCMapObjeto* objeto, QRandomGenerator& azar)
{
    // The values are written in place: no rule of a kind takes part.
    for (int i = 0; i < objeto->GetNumeroPropiedades(); ++i) {
        if (objeto->GetTipoEditorPropiedad(i) == teCalculada)
            continue;
        // The pointer has no type, so each cast below has to name exactly the type that is stored
        // for that kind of data. Types without a case keep their value.
        void* dato = objeto->GetDataPropiedad(i);
        switch (objeto->GetTipoDeDatoPropiedad(i)) {
        case tdIdentificador: *static_cast<ZCIdentificadorPrimario*>(dato) = UnId(azar); break;
        case tdReferencia: static_cast<ZCIdentificadorRef*>(dato)->Componer("ab12.zcd", UnId(azar)); break;
        case tdReferenciaTotal: {
            ZCIdentificadorRef ref;
            ref.Componer("ab12.zcd", UnId(azar));
            *static_cast<ZCIdentificadorTotal*>(dato) = ZCIdentificadorTotal(moTabla, ref);
            break;
        }
        case tdTextosIdiomas:
            static_cast<ZCStringsMapIdiomas*>(dato)->textos = {{1, Texto(azar)}, {7, Texto(azar)}};
            break;
        case tdTexto:
        case tdParametro:
        case tdControl:
        case tdScript: *static_cast<QString*>(dato) = Texto(azar); break;
        case tdListaTextos: *static_cast<QStringList*>(dato) = QStringList{Texto(azar), Texto(azar)}; break;
        case tdFormula: *static_cast<ZCFormula*>(dato) = Formula(azar); break;
        case tdListaFormulas: *static_cast<QList<ZCFormula>*>(dato) = {Formula(azar), Formula(azar)}; break;
        case tdBool: *static_cast<bool*>(dato) = azar.bounded(2); break;
        // Eighths are exact in binary, for example 999 / 8 = 124.875, so saving and loading cannot
        // change them by rounding.
        case tdDouble: *static_cast<double*>(dato) = azar.bounded(1000) / 8.0; break;
        case tdInt8:
        case tdUInt8: *static_cast<quint8*>(dato) = quint8(azar.bounded(4)); break;
        case tdInt16:
        case tdUInt16: *static_cast<quint16*>(dato) = quint16(azar.bounded(99)); break;
        case tdInt32:
        case tdUInt32: *static_cast<quint32*>(dato) = azar.bounded(99); break;
        case tdColor: *static_cast<ZCColor*>(dato) = ZCColor(QColor(azar.generate())); break;
        case tdFont: static_cast<ZCFont*>(dato)->setDefineFont("ab12.zcd:Título"); break;
        case tdImagen: static_cast<ZCImagen*>(dato)->SetImage(Imagen(azar)); break;
        // Two rectangles that do not touch, so that the region cannot be stored as a single one.
        case tdRegion: *static_cast<QRegion*>(dato) = QRegion(1, 2, 3, 4) + QRegion(10, 10, 5, 5); break;
        case tdListaCampoFormula: *static_cast<ZCListaCampoFormula*>(dato) = {{UnId(azar), Formula(azar)}}; break;
        default: break;
        }
    }
    objeto->SetComentarios(Texto(azar));
    ZCStringsMapIdiomas nombres;
    nombres.textos = {{1, Texto(azar)}, {2, "Nombre"}};
    objeto->SetNombres(nombres);
    objeto->SetEstilos(eoPrivado | eoPuntoDeInsercion);
    if (objeto->EsObjetoAsociadoTabla()) {
        ZCIdentificadorRef tabla;
        tabla.Componer("ab12.zcd", UnId(azar));
        static_cast<ZCMapObjDeTabla*>(objeto)->SetIdTabla(tabla);
    }
}

static void LlenaObjeto(ZCMapObjeto* objeto, QRandomGenerator& azar, int profundidad)
{
    LlenaPropiedades(objeto, azar);
    // One sub-object of each kind per level. Llena starts with a depth of 2, which gives objects,
    // their parts and the parts of those; at 0 the loop does not start.
    for (int i = 0; profundidad && i < objeto->GetNumeroTiposSubObjetos(); ++i)
        LlenaObjeto(objeto->NewObjeto(objeto->GetTipoSubObjeto(i)), azar, profundidad - 1);
}

void Llena(ZCMapCaja& caja, QRandomGenerator& azar, QList<EMITipoMapObjeto> kinds)
{
    caja.SetBloqueada(true);
    caja.SetIdentificador(caja.GetTipo() == ZCMapCaja::cajaDatos ? "ab12.zcd" : "ab12.zca");
    caja.SetAlias("ventas");
    caja.SetNombre("Ventas");
    caja.SetVersion("1.2");
    caja.SetComentarios("Año nuevo");
    caja.SetMainIco(32, ZCImagen(Imagen(azar)));
    caja.SetBuild(7, QDateTime(QDate(2024, 2, 29), QTime(12, 30)));
    // The inherited box is a local that ends with this function, so it is taken out again at once.
    ZCMapCajaAplicacion base;
    base.SetIdentificador("base.zca");
    caja.AddCajaHeredada(&base);
    caja.SetCajasHeredadas({});
    caja.GetPaletas().paletas.insert("Fría", QPalette(Qt::blue));
    caja.addDefineFont("Título", QFont("Sans", 18));
    caja.AddIdioma(QLocale(QLocale::Spanish, QLocale::Spain));
    caja.AddIdioma(QLocale(QLocale::German, QLocale::Austria));
    caja.SetPassword("secreta");

    // Asked once before the loop, because the loop appends to the list: a test for emptiness in
    // its condition would stop after the first kind.
    const bool todos = kinds.isEmpty();
    for (int kind = 0; todos && kind < moNumeroDeTipos; ++kind)
        if (caja.EsTipoValidoParaContenerlo(EMITipoMapObjeto(kind)))
            kinds.append(EMITipoMapObjeto(kind));
    for (EMITipoMapObjeto kind : qAsConst(kinds))
        LlenaObjeto(caja.NewObjeto(kind), azar, 2);
    caja.GetProyecto().NewCarpeta()->SetTitulo("Vacía");
    caja.GetProyecto().GetItem(0)->SetColor(Qt::red);

    ZCBankDir* lib = caja.GetBank().NewItemDir("lib");
    lib->NewItemFile("util.js")->SetContenido("#include \"(CurrentProject)/lib/otra.js\"\nvar a = 1;\n");
    lib->NewItemFile("Ficha.qml");
    // Fixed dates for the files, their directory and the bank, so that boxes filled at different
    // moments do not differ in them.
    const QDateTime fecha(QDate(2024, 1, 1), QTime(8, 0));
    for (ZCBankItem* item : lib->GetItems())
        item->SetFechaHora(fecha);
    lib->SetFechaHora(fecha);
    caja.GetBank().SetFechaHora(fecha);
}
