"things that introductions are made of: first the bicycle, which nobody ever got to stop"
from kit import *
St={}
def thing(name,w,h): return lambda draw: St.__setitem__(name,(w,h,draw))
def near(*x): return ink(8,*x)
def wheel(x,y,R,spokes=9,tyre='#6A5A7E'): return s(c(x,y,R),P,34)+s(c(x,y,R),tyre,18)+s(c(x,y,R-16),GY,5)+s(''.join(f'M{N(x)} {N(y)}L{N(x+(R-18)*math.cos(i*2*math.pi/spokes))} {N(y+(R-18)*math.sin(i*2*math.pi/spokes))}' for i in range(spokes)),GYD,4)+b(c(x,y,16),GO)
def pipe(d,col,w=18): return s(d,P,w+14)+s(d,col,w)
def bell(x,y,k): return at(x,y,k,b('M-40 0C-40-54 40-54 40 0z',GO,('M4-60h60v70H10z',GD)),b(r(-48,-4,96,18,9),GL),f(e(-14,-26,9,6),WH,.9))
def ringing(x,y,k,col=GO): return at(x,y,k,s('M-66-40C-84-20-84 6-70 24M66-40C84-20 84 6 70 24',P,18),s('M-66-40C-84-20-84 6-70 24M66-40C84-20 84 6 70 24',col,8),s('M-96-54C-122-24-122 12-100 40M96-54C122-24 122 12 100 40',P,16),s('M-96-54C-122-24-122 12-100 40M96-54C122-24 122 12 100 40',col,7))
def bike(square=False):
    R=150; W=(lambda x: s(r(x-130,270,260,260,26),P,34)+s(r(x-130,270,260,260,26),BR,20)+s(f'M{x-116} 400H{x+116}M{x} 284V516',BD,10)+b(c(x,400,18),GO)) if square else (lambda x: wheel(x,400,R))
    return near(W(190),W(710),pipe('M190 400L330 190H610L710 400M190 400H430L330 190M430 400L610 190',RA),s('M336 186H600',RL,6),pipe('M312 140L330 190',GY,12),b('M250 128C270 104 350 104 380 122C390 134 380 148 360 150H270C250 150 242 138 250 128z',BD,('M240 134h160v30H240z',P,.25)),pipe('M610 190L590 100C600 70 640 66 670 84',GY,12),b(r(640,66,76,26,13),TE),b(c(430,400,30),GY,(c(430,400,12),GYD)),pipe('M430 400L470 440M450 446H494',GYD,8),b('M600 120H760L742 214H620z',BR,('M600 160H780L770 220H610z',BD)),s('M606 144H756M612 172H750M640 124L652 210M690 124V212M732 124L722 210',P,4),bell(560,98,.5))
thing('bicycle',900,570)(lambda: bike())
thing('bicycle-square',900,570)(lambda: bike(True))
def glove(x,y,m): return at(x,y,1,g(f'scale({m} 1)',b('M-96 130C-110 40-96-40-40-70C0-92 70-84 92-46C110-10 104 60 80 110C40 150-50 160-96 130z',RA,('M20-90C120-80 120 80 70 130H120V-90z',RD)),s('M-52-64C-62-40-60-14-52 6M-10-84C-20-58-18-30-8-6M36-80C28-56 30-30 40-8',P,7),b('M-104 118C-60 150 40 150 88 104L100 190C40 236-70 230-112 200z',CR,('M40 130h80v90H20z',CS))))
# what a rider sees, with a little luck for a long time
thing('handlebar',1080,760)(lambda: near(pipe('M540 250V800',GY,40),pipe('M110 330C220 210 390 196 540 196S860 210 970 330',GY,34),pipe('M84 372C96 346 110 330 128 312',TE,54),pipe('M996 372C984 346 970 330 952 312',TE,54),b(r(470,150,140,110,26),PL,('M550 150h80v120h-80z',PD)),b(c(540,330,70),CR,(c(552,342,62),GL)),s(c(540,330,44),GO,6),f(hp(540,334,56),RA),bell(730,176,1.5),glove(150,350,1),glove(930,350,-1)))
thing('bell-rings',420,300)(lambda: ringing(210,160,1.6))
def pigeon(up=False):
    wing='M-10 20C-60-70-150-130-230-130C-200-60-170 20-60 60z' if up else 'M-40 10C0-10 60 0 90 40C60 70 0 76-40 50z'
    return (b('M30-10C60-90 150-140 240-130C200-60 160 20 60 50z',GY,('M60 0C110-40 180-80 250-120L200 60H60z',GYD)) if up else '')+s('M-14 96V130M20 96V130M-28 132H0M8 132H36','#F58A6A',9)+b('M-96 20C-96-30-60-50-40-80C-30-120 30-130 50-96C60-76 56-54 70-40C110-20 150 40 176 60C150 80 120 78 110 76C80 104 10 112-36 96C-76 82-96 54-96 20z',GY,('M-60 60C0 100 90 90 180 50V130H-60z',GYD),('M-70-40C-30-10 30-20 70-46L60-66C30-48-20-44-50-66z','#6FBFA8'))+b('M-34-92L-72-78L-32-66z',GO,w=7)+b(c(2,-88,18),WH,w=6)+f(c(-3,-87,8),P)+b(wing,'#B9A8C6',('M-40 46C10 60 60 60 100 44V90H-40z',GYD) if not up else ('M-230-130C-190-40-120 30-60 60L-10 20z',GYD,.5))+(s('M-170-92L-130-40M-120-96L-84-40',P,6) if up else s('M10 34H60M0 50H40',P,6))
thing('pigeon',360,320)(lambda: near(at(150,160,1,pigeon())))
thing('pigeon-flies',560,420)(lambda: near(at(260,210,1,pigeon(True))))
thing('feather',120,120)(lambda: ink(6,g('rotate(30 60 60)',b('M60 8C88 30 88 72 62 96C34 76 34 34 60 8z',CR,('M60 0h50v110H62z',CS)),s('M60 30V114'))))
def fivestar(R,col=GO,dark=GD): return b(sp(0,0,R),col,(f'M0 {-R}h{R*2}v{R*2}H{-R*.2}z',dark))
thing('star',140,140)(lambda: near(at(70,72,1,fivestar(58))))
# stars go round a head that was hit; the half behind it and the half before it
thing('dizzy',620,260)(lambda: near(s(e(310,130,270,86),GL,7,None,.8),*[at(310+270*math.cos(math.radians(a)),130+86*math.sin(math.radians(a)),k,fivestar(44,*q),rot=a/4) for a,k,q in ((200,.8,(GO,GD)),(262,.7,(RL,RA)),(330,.85,(GO,GD)),(40,1.1,(RL,RA)),(100,1.25,(GO,GD)),(158,1.1,(SK,SD)))]))
thing('bang',900,760)(lambda: near(b('M'+'L'.join(f'{N(450+(430 if i%2==0 else 290+(i*53)%60)*math.sin(math.pi*i/13))} {N(380-(360 if i%2==0 else 236+(i*37)%50)*math.cos(math.pi*i/13))}' for i in range(26))+'z',GL,('M450 380m-260 20a260 210 0 1 0 520 0a260 210 0 1 0-520 0z',CR))))
def rush(w,h,x,y,k,col,seed=3,o=.8):
    q=rnd(seed); out=''
    for i in range(k):
        a=2*math.pi*(i+q(0,60)/100)/k; r0=q(560,760); out+=f'M{N(x+r0*math.cos(a))} {N(y+r0*1.2*math.sin(a))}L{N(x+1700*math.cos(a-.012))} {N(y+1700*math.sin(a-.012))}L{N(x+1700*math.cos(a+.03))} {N(y+1700*math.sin(a+.03))}z'
    return f(out,col,o)
thing('rush',1080,1920)(lambda: rush(1080,1920,540,760,46,'#FFFFFF'))
# the crossing lies on the street, from the kerb to the player
def stripes(o=1): return f(''.join(f'M{N(540+x*.62)} 1230H{N(540+(x+62)*.62)}L{N(540+(x+62)*3)} 1920H{N(540+x*3)}z' for x in range(-900,900,130)),'#FFF7F1',o)
def lights(x,y,k,red=True): return at(x,y,k,ink(7,b(r(-12,-430,24,440,8),'#7E6C94'),b(r(-56,-640,112,220,30),PD,('M10-640h60v230H10z','#543068')),b(c(0,-582,36),RA if red else '#7A3A5A'),b(c(0,-486,36),'#3F7A6A' if red else TE)),(glow(0,-582,120,'#FF8FA8',.8) if red else glow(0,-486,120,'#8FE3D6',.8)),f(e(-10,-592,10,7),WH,.8 if red else .2))
thing('crossing',1080,1920)(lambda: f('M0 1214H1080V1920H0z','#8F83A6')+f('M0 1214H1080V1244H0z','#D3B9C8')+stripes()+lights(905,1262,1))
